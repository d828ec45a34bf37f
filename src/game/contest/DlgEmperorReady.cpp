#include "DlgEmperorReady.h"

#include <algorithm>

#include "DlgWorthyRank.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/localTime.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/tell.h"
#include "core/toast.h"
#include "game/endings/wayOut.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/wishes.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "openContest.h"

namespace {
// What the strategist says, and below it what has happened and what comes next.
struct Words {
    const char *speech, *news, *next = "", *tip = "";
};
constexpr auto watchLater = "本局結束後,您可在選區介面進入爭帝區觀看比賽",
               joinLater = "您可由本局結束後的選區介面進入爭帝區";

Words wordsFor(MyContest::Stage stage, bool isLord) {
    switch (stage) {
        case MyContest::notSelected:
            return {
                "若有鴻鵠之志，豈畏世無良機？",
                "主公，您招募到的義軍人數較少，如今起兵恐有覆沒之險\n請主公加油晉升官職，以待下次成功集結大軍、逐鹿中"
                "原",
                "", watchLater};
        case MyContest::inCamp:
            return {"請您秣兵曆馬，以迎風雲巨變", "由於您實力雄厚、官職顯赫，現已成功入選皇帝爭奪戰。", "", joinLater};
        case MyContest::fighting:
            return {"主公，時不待人，切勿錯過戰機！", "軍號三鳴，戰鼓雷響，烽火連天，群雄爭霸！\n",
                    "主公，戰爭已開始，請速前往爭帝區參戰！", joinLater};
        case MyContest::leftOut:
            return {"若有鴻鵠之志，豈畏世無良機？", "報名已截止，",
                    "您可在這段時間積蓄實力、晉升官職等待下次加入群雄之亂，蓄銳養威，只為帝位而戰！", watchLater};
        case MyContest::watching:
            return {"英雄少年，誰會一掃六合、稱帝為王？",
                    "軍號三鳴，戰鼓雷響，烽火連天，群雄爭霸！\n主公，戰爭已開始，可前往爭帝區觀戰！", "", watchLater};
        case MyContest::gathering:
            if (isLord)
                return {
                    "數萬精兵已募，主公只欠能人輔佐！",
                    "您已成為一方諸侯，天命在身，鳴發號令，群雄相應！\n主公可在諸侯榜上發佈，徵召天下英雄，起兵爭帝。"};
            return {"主公文武雙絕，只差明君提攜！",
                    "您已成為一方的英雄，只待機緣，以列史冊！\n主公可在諸侯榜查看各路諸侯信息，擇一賢主，隨其爭帝。"};
        case MyContest::onlooker:
            return {"各路英雄正在諸侯榜選擇自己願效忠的君主",
                    "天下諸侯各雄踞一方，皆招賢納士，以壯己勢！\n英雄豪傑紛起，擇主而棲，以逐青雲之志。"};
    }
    return {};
}
}  // namespace

void DlgEmperorReady::onCreate() {
    on("btn_princes", [this] { showLords(); });
    on("btn_close", [this] { go(); });
    on("btn_close1", [this] { onClose(); });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("EmperorApply"); });
    scheduleNode(
        ui["Text_time"],
        [this] {
            drawTime();
            followContest(*this);
        },
        1);
}

void DlgEmperorReady::onShow() {
    stage = the<MyContest>().stage(now());
    if (stage == MyContest::inCamp)
        ask({"Emperor@getMyCampRole"}, [](const Json& mates) { the<MyContest>().takeMates(mates); });
}

void DlgEmperorReady::draw() {
    drawWords();
    drawDate();
    drawTime();
    drawButtons();
    drawMates();
}

void DlgEmperorReady::drawWords() {
    constexpr float edges = 44, size = 24;
    const auto words = wordsFor(stage, the<MyContest>().isLord());
    auto& speech = ui.label("Text_say");
    speech.setText(TEXT(words.speech));
    ui["img_say"].setSize({speech.drawnSize().width + edges, ui["img_say"].height()});
    ui["img_say"].layOut();
    ui["pnl_info"].removeChildren();
    UICommon::createRichText(ui["pnl_info"],
                             {{TEXT(words.news), size, palette("ink")}, {TEXT(words.next), size, palette("wine")}});
    ui.label("lbl_tip").setText(TEXT(words.tip));
}

void DlgEmperorReady::drawDate() {
    const auto at = localTime(the<MyContest>().contest.idleTs);
    const auto date = at.tm_min ? TEXT("{1}月{2}日{3}時{4}分", at.tm_mon + 1, at.tm_mday, at.tm_hour, at.tm_min)
                                : TEXT("{1}月{2}日{3}時", at.tm_mon + 1, at.tm_mday, at.tm_hour);
    auto& panel = ui["pnl_date"];
    panel.removeChildren();
    auto& text = UICommon::createRichText(panel, TEXT_RTE(TEXT("<1>戰場\"爭帝區\"將在<2>{1}<3>開放", date),
                                                          {palette("cream"), palette("lime"), palette("cream")}, 24));
    text.setY((panel.height() + text.height()) / 2);
}

void DlgEmperorReady::drawTime() {
    const auto passed = now() - the<MyContest>().contest.idleTs;
    ui["pnl_will"].setVisible(passed < 0);
    ui["pnl_has"].setVisible(passed >= 0);
    ui.label("Text_time").setText(TimeUtils::timeFormatMin(double(std::max<int64_t>(passed, 0))));
}

void DlgEmperorReady::drawButtons() {
    const bool choosing = stage == MyContest::gathering || stage == MyContest::onlooker;
    ui["btn_princes"].setVisible(choosing);
    ui["btn_close"].setVisible(!choosing && stage != MyContest::inCamp);
    const std::string look = stage == MyContest::fighting   ? "resources/contest/fight"
                             : stage == MyContest::watching ? "resources/contest/watch"
                                                            : "resources/contest/known";
    ui.button("btn_close").setPictures(look + ".png", look + "_1.png");
}

void DlgEmperorReady::drawMates() {
    constexpr int titles = 1124;
    constexpr const char* tips[] = {"輔佐您一同征戰天下的左臂右膀為：", "您將和軍師一起輔佐主公、征戰天下",
                                    "您將和大將一起輔佐主公、征戰天下"};
    for (const auto* slot : {"pnl_role1", "pnl_role2"}) ui[slot].hide();
    int slot = 0;
    for (const auto& member : the<MyContest>().mates) {
        const bool seated = member.position >= 1 && member.position <= 3;  // the server may still be giving the seats
        if (member.uid == the<RoleState>().uinfo.uid) {
            if (seated) ui.label("lbl_tip").setText(TEXT(tips[member.position - 1]));
            continue;
        }
        if (++slot > 2) break;
        const Ui seat(ui["pnl_role" + std::to_string(slot)]);
        const auto name = "pnl_role" + std::to_string(slot);
        ui[name].show();
        seat.image("img_role").setPicture(lordFace(member.force));
        seat["img_title"].setVisible(seated);
        if (seated) seat.image("img_title").setPicture(iconPicture(titles + member.position));
        seat.label("Text_name").setText(member.uname);
        on(name, [this, uid = member.uid] { tell(ShowLord{*this, uid}); });
    }
}

void DlgEmperorReady::showLords() {
    ask({"Emperor@getSeignior"}, [this](const Json& lords) {
        the<MyContest>().takeLords(lords);
        the<SceneMain>().showDialog<DlgWorthyRank>(giveWay());
    });
}

// ---- Into the contest

void DlgEmperorReady::go() {
    const bool open = stage == MyContest::fighting || stage == MyContest::watching;
    if (open && the<RoleState>().isInRoom()) return askToWatch();
    onClose();
    if (open) tell(GoToContest{stage == MyContest::fighting});
}

// A player can't fight in two rooms; his match goes on while he is away.
void DlgEmperorReady::askToWatch() {
    the<SceneMain>().showQuestion(
        {.title = TEXT("觀戰"),
         .text =
             TEXT("進入爭帝區觀戰時，您將不能查看當前戰局的地圖資訊和玩家間出兵與交戰資訊，這可能影響到本局對戰的勝負。"
                  "您確定要前往觀戰嗎？"),
         .yes = whileShown([this] { watch(); })});
}

// The contest may have ended since the dialog was opened, and the next one have begun. The dialog closes before the
// player moves to its server: a tap on the shade would leave him halfway.
void DlgEmperorReady::watch() {
    ask({"Emperor@getRoom"}, [this](const Json& reply) {
        const auto contest = from<ContestRecord>(reply);
        if (!contest.runs(now())) return showTextTip(TEXT("皇帝爭奪賽暫未開啟..."));
        onClose();
        // Without a place there he goes back to his match.
        const auto comeBack = [server = the<Login>().serverId] {
            if (the<Login>().serverId != server) goHome();
        };
        tell(WatchContest{.from = *the<SceneMain>().current_view, .rid = contest.id, .refused = comeBack});
    });
}
