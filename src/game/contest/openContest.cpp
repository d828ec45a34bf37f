#include "openContest.h"

#include "DlgEmperorApply.h"
#include "DlgEmperorReady.h"
#include "MyContest.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"

namespace {
// Without a contest the record has no id.
using Found = std::function<void(const ContestRecord& contest, const Json& role)>;
void look(const Screen& screen, const Found& found) {
    screen.ask({"Emperor@getRoom"}, [&screen, found](const Json& reply) {
        const auto contest = from<ContestRecord>(reply);
        if (!contest.id || contest.endTs) return found({}, {});
        screen.ask({"Emperor@getMyRole"}, [contest, found](const Json& role) { found(contest, role); });
    });
}

void show(const ContestRecord& contest, const Json& role) {
    if (!contest.id) return showTextTip(TEXT("皇帝爭奪賽暫未開啟..."));
    the<MyContest>().take(contest, role);
    if (now() < contest.applyEts)
        the<SceneMain>().showDialog<DlgEmperorApply>();
    else
        the<SceneMain>().showDialog<DlgEmperorReady>();
}

bool isInFront(const Dlg& dialog) {
    const auto& scene = the<SceneMain>();
    return dialog.view->visible() && scene.openDialogs().size() == 1 && !scene.isAsking();
}
}  // namespace

void openContest(const Screen& view) { look(view, show); }

// The dialog stays until the answers are there. One of them may get lost.
void followContest(Dlg& dialog) {
    constexpr int64_t pause = 5;
    auto& mine = the<MyContest>();
    if (!isInFront(dialog) || !mine.isOutdated(now()) || now() < mine.lookedTs + pause) return;
    mine.lookedTs = now();
    look(dialog, [&dialog](const ContestRecord& contest, const Json& role) {
        if (!isInFront(dialog)) return;
        dialog.onClose();
        show(contest, role);
    });
}
