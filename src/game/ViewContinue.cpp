#include "ViewContinue.h"

#include <set>

#include "ChatHistory.h"
#include "Friends.h"
#include "Platform.h"
#include "SceneMain.h"
#include "UserData.h"
#include "ViewLoadData.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/listeners.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "dialog/account/DlgPlatformTrans.h"
#include "dialog/settings/DlgSoundSet.h"
#include "network/GameSocket.h"
#include "records/countries.h"

namespace {
// Their screens are still to come.
const std::set<std::string> toCome = {
    "btn_wujiang",  "btn_shop",   "btn_rank",      "btn_juxianguan", "btn_plan",         "btn_friend",
    "btn_bag",      "btn_task",   "btn_team",      "btn_emperor",    "btn_task_achieve", "btn_goToGuess",
    "btn_activity", "btn_add",    "btn_vip",       "btn_areaact",    "btn_limitRecruit", "btn_mshop",
    "btn_festival", "btn_tavern", "btn_onecharge", "pnl_chat",       "img_playerhead",
};

void openSettings(ViewContinue&) { the<SceneMain>().showDialog<DlgSoundSet>(); }

void askCustomerService(ViewContinue& lobby) {
    the<Platform>().Feedback();
    the<GameSocket>().send({"CS@read"});
    lobby.dots.light("btn_kefu", false);
}

void chooseRoom(ViewContinue& lobby) {
    lobby.dots.light("btn_read", false);
    lobby.contest.refresh();
}

void askToMove(ViewContinue& lobby) {
    lobby.ask({"PlatformChange@getPlatformChange", the<Platform>().platformName},
              [](const Json& state) { the<SceneMain>().showDialog<DlgPlatformTrans>(int(toint(state))); });
}

const std::map<std::string, void (*)(ViewContinue&)> taps = {
    {"btn_set", openSettings},
    {"btn_kefu", askCustomerService},
    {"btn_platchange", askToMove},
    {"btn_read", chooseRoom},
    {"btn_back", [](ViewContinue& lobby) { lobby.showRooms(false); }},
    {"btn_left", [](ViewContinue& lobby) { lobby.rooms.turn(-1); }},
    {"btn_right", [](ViewContinue& lobby) { lobby.rooms.turn(1); }},
    {"btn_go", [](ViewContinue& lobby) { lobby.rooms.go(); }},
    {"btn_refreshTip", [](ViewContinue& lobby) { lobby.advisor.drawQuestion(); }},
    {"btn_ask", [](ViewContinue& lobby) { lobby.advisor.answer(); }},
    {"btn_pull", [](ViewContinue& lobby) { lobby.chat.pull(); }},
};
}  // namespace

void ViewContinue::onCreate() {
    build("ViewContinue.csb");
    for (const auto* group :
         {"node_bottombtn", "Pnl_info", "pnl_readied", "pnl_chat", "pnl_go", "pnl_yuanbao", "img_userInfo"})
        addChildBtnClickListener(ui[group]);
    addClickEventListener(ui["img_playerhead"], [this] { onBtnClick(ui["img_playerhead"]); });
    for (const auto* part : {"pnl_chat", "scv_chat"})
        addClickEventListener(ui[part], [this] { onBtnClick(ui["pnl_chat"]); });
    rooms.create();
    contest.create();
    events.create();
    dots.create();
    advisor.create();
    chat.create(ui);
    const auto eachSecond = [this] {
        contest.eachSecond();
        events.eachSecond();
        dots.eachSecond();
    };
    scheduleNode(*view, eachSecond, 1);
}

void ViewContinue::onShow(int platformChange) {
    auto& user = the<UserData>();
    if (!user.canIntoRoom.is_null()) return SelectChangeRoom(user.canIntoRoom);

    user.watchRid = 0;
    the<SceneMain>().ExitGame();
    the<Musicplay>().playMusic("bg2");
    showRooms(false);
    updateUserInfo();
    refreshHead();
    setVipBtn();
    rooms.chooseOwn();
    events.show("btn_platchange", platformChange == DlgPlatformTrans::offered);
    DlgPlatformTrans::showRequired(platformChange);
    advisor.drawQuestion();
    advisor.speak();

    ui["btn_rank"].hide();
    ask({"Cdkey@checkCdkeyOpen", the<Config>().RES_VERSION}, [this](const Json& open) {
        the<DlgSoundSet>().cdkeyOpen = int(toint(open));
        ui["btn_rank"].setVisible(toint(open) > 0);
    });
    ask({"CS@getService"}, [this](const Json& service) { showCsNotice(service); });
    if (user.uinfo.office >= 5)
        ask({"General@getResetSoul"}, [](const Json& used) {
            auto& role = the<UserData>().uinfo;
            role.freeStar = int(toint(used.value("free", Json())));
            role.resetStar = int(toint(used.value("resetNum", Json())));
        });
    events.refresh();
    dots.refresh();
    contest.refreshButtons();
    askCountry();
    the<Friends>().fetchNews();
    the<ChatHistory>().addHistoryChat();
}

void ViewContinue::onBtnClick(Widget& button) {
    const auto& name = button.name();
    if (name == "btn_rank" && the<UserData>().uinfo.office < 3)
        return showTextTip(TEXT("官職達到縣長才可查看官職排行"));
    if (toCome.contains(name)) return showTextTip(TEXT("敬請期待"));
    taps.at(name)(*this);
}

void ViewContinue::showRooms(bool choosing) {
    ui["pnl_go"].setVisible(choosing);
    ui["pnl_readied"].setVisible(!choosing);
}

void ViewContinue::ask(const Json& call, std::function<void(const Json&)> next, Act refused) const {
    the<GameSocket>().send(call, whileShown(std::move(next)), refused ? whileShown(std::move(refused)) : Act());
}

// The loading goes to the right server.
void ViewContinue::SelectChangeRoom(const Json& assignment) {
    const auto place = from<ServerAssignment>(assignment);
    the<UserData>().canIntoRoom = {};
    the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room, place);
}

// ---- The player

void ViewContinue::updateUserInfo() {
    constexpr int emperor = 14;
    const auto& role = the<UserData>().uinfo;
    ui.label("Text_uname").setText(role.uname);
    ui.label("Text_userLv").setText(std::to_string(role.level));
    ui.label("lb_yuanbao").setText(std::to_string(role.money));
    ui.label("lb_yinliang").setText(std::to_string(role.ug));
    ui.image("img_office")
        .setPicture(role.office == emperor ? "resources/icons/icon_153_1.png" : iconPicture(140 + role.office));
}

void ViewContinue::syncUinfo() {
    ask({"Role@getInfo"}, [](const Json& role) { the<UserData>().updateUserInfo(role); });
}

void ViewContinue::refreshHead() {
    const auto force = std::to_string(the<UserData>().uinfo.force);
    ui.image("img_playerhead").setPicture("resources/hero/head2_0" + force + ".png");
}

void ViewContinue::setVipBtn() {
    bool member = false, rewardWaits = false;
    for (const auto& [vipId, card] : the<UserData>().VipInfo) {
        if (card.endTs <= the<TimeUtils>().getUnixTimeStamp()) continue;
        member = true;
        rewardWaits |= !card.fetchTs;
    }
    const std::string picture = member ? "resources/activity/btn_13_05" : "resources/activity/btn_13_04";
    ui.button("btn_vip").setPictures(picture + ".png", picture + "_01.png");
    dots.light("img_vipback", rewardWaits);
}

void ViewContinue::askCountry() {
    the<UserData>().updateCountryId(0);
    ask({"Country@getMyCountry"}, [](const Json& reply) {
        const auto mine = from<MyCountry>(reply);
        if (mine.country.id) the<UserData>().updateCountryId(mine.country.id, mine.member.position);
    });
}

// ---- News

void ViewContinue::refreshFriendTip() { dots.light("btn_friend", the<Friends>().hasNews()); }

void ViewContinue::showCsNotice(const Json& service) {
    dots.light("btn_kefu", service.is_object() && toint(service.value("newLog", Json())) > 0);
}
