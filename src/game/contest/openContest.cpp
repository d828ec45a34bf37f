#include "openContest.h"

#include "DlgEmperorApply.h"
#include "DlgEmperorReady.h"
#include "MyContest.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"

void openContest(const Screen& view) {
    const auto askRole = [&view](const Json& reply) {
        const auto contest = from<ContestRecord>(reply);
        if (!contest.id || contest.endTs) return showTextTip(TEXT("皇帝爭奪賽暫未開啟..."));
        view.ask({"Emperor@getMyRole"}, [contest](const Json& role) {
            the<MyContest>().take(contest, role);
            if (now() < contest.applyEts)
                the<SceneMain>().showDialog<DlgEmperorApply>();
            else
                the<SceneMain>().showDialog<DlgEmperorReady>();
        });
    };
    view.ask({"Emperor@getRoom"}, askRole);
}

void followContest(Dlg& dialog) {
    const auto& scene = the<SceneMain>();
    const bool inFront = dialog.view->visible() && scene.openDialogs().size() == 1 && !scene.isAsking();
    if (!inFront || !the<MyContest>().isOutdated(now())) return;
    dialog.onClose();
    openContest(*scene.current_view);
}
