#include "DlgGameOver.h"

#include <utility>

#include "DlgGameOverChoice.h"
#include "chronicle.h"
#include "core/Config.h"
#include "core/toast.h"
#include "experience.h"
#include "game/connection/GameSocket.h"
#include "game/guide/DlgGuide.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/formulas/offices.h"
#include "game/store/tutorial.h"
#include "wayOut.h"

namespace {
enum HowItEnded { lastCityFell = 1, lastRivalSurrendered, timeRanOut };
constexpr int64_t bandits = -1;
constexpr int farewell = 14;  // the guide that leads out of the tutorial's room

std::string nameOf(int64_t uid) {
    const auto* lord = the<Lords>().rolesInfo.find(uid);
    return lord && uid ? lord->uname : "";
}

std::string ally() {
    for (const auto uid : from<std::vector<int64_t>>(the<RoomState>().roomInfo.winner))
        if (uid != the<RoleState>().uinfo.uid) return nameOf(uid);
    return "";
}

RteList wordsOfVictory(bool withAlly) {
    const auto& room = the<RoomState>().roomInfo;
    if (room.loseType == timeRanOut) return endingWords("<1>" + TEXT("征戰九十六載，連城沙數旌旗蔽日，終繼大統"));
    if (withAlly)
        return endingWords("<2>" + (ally().empty() ? TEXT("{1}和盟友") : TEXT("{1}和{2}")) + "<3>" +
                               TEXT("聯盟統一天下，本局遊戲結束"),
                           {the<RoleState>().uinfo.uname, ally()});
    return endingWords(
        "<2>{1}<3>" + (room.loseType == lastRivalSurrendered ? TEXT("迫於您的威勢，無奈投降")
                                                             : TEXT("的最後一個城池被攻破，天下統一，本局遊戲結束")),
        {room.lastLoser == bandits ? TEXT("賊寇") : nameOf(room.lastLoser)});
}
}  // namespace

void DlgGameOver::onCreate() {
    on("btn_go", [this] { leave(); });
    on("btn_shareFB", [this] { share(); });
    hear([this](const LessonsOver&) { makeRoom(false); });
}

void DlgGameOver::onShow(const RoleRecord& player) {
    isAside = false;  // the last one may have closed while somebody spoke
    the<Platform>().doSubmitGameInfo(the<RoleState>().uinfo);
    showResult();
    showDeeds(deedsOf(*myEnd()));
    offerShare();
    tellStory(player, ui["btn_go"]);
    if (inTutorial()) sayFarewell();
}

// The triumph is enjoyed first.
void DlgGameOver::sayFarewell() {
    constexpr float pause = 3;
    ui["btn_go"].hide();
    view->run(act::sequence(act::delay(pause), act::call([this] {
                                ui["btn_go"].show();
                                makeRoom(true);
                                the<SceneMain>().showDialogGuide<DlgGuide>(farewell);
                            })));
}

// The advisor stands in the lord's place while she speaks, and he answers from the other side, where the verdict is.
void DlgGameOver::makeRoom(bool speaks) {
    constexpr float seconds = .3f;
    if (std::exchange(isAside, speaks) == speaks) return;
    const auto fade = [speaks] { return speaks ? act::fadeOut(seconds) : act::fadeIn(seconds); };
    ui["img_lord"].run(act::together(act::moveBy(seconds, {speaks ? -160.f : 160.f, 0}), fade()));
    panel().run(fade());
}

// The server may forget the match before the player has left.
void DlgGameOver::draw() {
    if (const auto* end = myEnd()) drawExperience(ui, experienceOf(*end));
}

void DlgGameOver::showResult() {
    const auto& end = *myEnd();
    switch (end.state) {
        case Ending::won:
            return showVerdict(1029, triumph, wordsOfVictory(false));
        case Ending::wonWithAlly:
            return showVerdict(1030, triumph, wordsOfVictory(true));
        case Ending::timeOver:
            return showVerdict(1032, timeIsOver,
                               endingWords("<1>" + TEXT("征戰九十六載，終不敵滄桑歲月，本局遊戲結束")));
        case Ending::surrendered:
            return showVerdict(1031, defeat, endingWords("<1>" + TEXT("您為了讓百姓免於戰火，和平投降")));
        default:
            return showVerdict(
                1031, defeat,
                endingWords("<1>" + TEXT("您的最後壹個城池被") + "<2>{1}<3>" + TEXT("攻破，本局遊戲結束"),
                            {nameOf(end.atker)}));
    }
}

// ---- The victory is shared

void DlgGameOver::offerShare() {
    const auto& end = *myEnd();
    const bool offers = hasWon(end) && !end.shareTs && !inTutorial() && !the<Platform>().isChineseMainland();
    ui["pnl_share"].setVisible(offers);
    if (!offers) return;
    ui["btn_go"].setX(panel().width() * .8f);
    ui.label("Text_share")
        .setText(end.state == Ending::won ? TEXT("分享至FB額外可獲得20萬武將經驗")
                                          : TEXT("分享至FB額外可獲得5萬武將經驗"));
}

// The award is given once; the story can be told as often as he likes.
void DlgGameOver::share() {
    auto& end = *the<Lords>().rolesInfo.find(the<RoleState>().uinfo.uid);
    if (!end.shareTs)
        claim({"Award@shareVictory", end.rid}, [](const Json&) {
            if (auto* me = the<Lords>().rolesInfo.find(the<RoleState>().uinfo.uid)) me->shareTs = 1;
        });
    const auto told = [](const std::string& result) {
        showTextTip(result == "success" ? TEXT("分享成功") : TEXT("分享失敗"));
    };
    the<Platform>().shareLinkUrl(told, the<Config>().MAIN_SERVER_URL, chronicle(end, ally()), TEXT("#霜嶺"));
}

// ---- Out of the room

void DlgGameOver::leave() {
    constexpr int noviceLevel = 10;
    const auto& end = *myEnd();
    keepStory();
    const auto quit = [this] {
        const bool expelled = isGuideRoom() && myEnd()->state == Ending::timeOver;
        if (expelled) return quitRoom(*this, {"Map@quitRoom"}, [] { the<GameSocket>().close(TEXT("系統清理賬號")); });
        quitRoom(*this, {"Map@quitRoom"}, whileShown([this] { goOn(*this); }));
    };
    if (hasWon(end) && end.level < noviceLevel && end.office == offices::first)
        the<SceneMain>().showDialog<DlgGameOverChoice>(quit);
    else
        quit();
}
