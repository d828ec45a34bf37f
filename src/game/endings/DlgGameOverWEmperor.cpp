#include "DlgGameOverWEmperor.h"

#include "core/text.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "wayOut.h"

void DlgGameOverWEmperor::onCreate() {
    on("btn_go", [this] {
        keepStory();
        quitRoom(*this, {the<RoleState>().isLYC() ? "WGLuoyang@quitRoom" : "WGEmperor@quitRoom"}, goHome);
    });
}

void DlgGameOverWEmperor::onShow(const RoleRecord& player) {
    showResult();
    showDeeds(deedsOf(*myEnd()));
    showRewards();
    if (!the<RoleState>().isLYC()) tellStory(player, ui["btn_go"]);
}

void DlgGameOverWEmperor::showResult() {
    const auto& end = *myEnd();
    const auto* victor = the<Lords>().Camps.find(end.atker);
    switch (end.state) {
        case Ending::won:
        case Ending::wonWithAlly:
            return showVerdict(1029, triumph, endingWords(TEXT("<1>恭喜您的隊伍獲得勝利！")));
        case Ending::timeOver:
            return showVerdict(1032, timeIsOver, endingWords(TEXT("<1>征戰九十六載，終不敵滄桑歲月，活動結束")));
        case Ending::surrendered:
            return showVerdict(1031, defeat, endingWords(TEXT("<1>您為了讓百姓免於戰火，和平投降")));
        default:
            return showVerdict(
                1031, defeat,
                endingWords(TEXT("<1>您的勢力被  <2>{1}<3>  攻滅，活動結束。"), {victor ? victor->uname : ""}));
    }
}

// In Luoyang only the rank counts.
void DlgGameOverWEmperor::showRewards() {
    const auto& end = *myEnd();
    const auto awards = from<std::vector<int>>(end.award);
    const int rank = awards.size() > 1 ? awards[1] : 0;
    const bool luoyang = the<RoleState>().isLYC();
    const auto orFull = [](int amount, bool full) { return full ? TEXT("已達上限") : std::to_string(amount); };
    ui.label("Text_rankA").setText(orFull(rank, !rank && !luoyang));
    ui.label("Text_killA").setText(luoyang ? TEXT("無") : orFull(end.killScore, !rank && !end.killScore));
}
