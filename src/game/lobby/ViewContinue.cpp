#include "ViewContinue.h"

#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/endings/DlgArmsChoice.h"
#include "game/entry/ViewLoadData.h"
#include "game/platform/Platform.h"
#include "game/recruiting/DlgRecruitGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/settings/DlgSoundSet.h"
#include "game/store/ChatHistory.h"
#include "game/store/Friends.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "game/store/records/countries.h"

namespace {
struct StarResets {
    int free = 0, resetNum = 0;  // left this month, and done
    RECORD(free, resetNum)
};
}  // namespace

void ViewContinue::onCreate() {
    build("ViewContinue.csb");
    wireButtons();
    rooms.create();
    contest.create();
    weekend.create();
    events.create();
    dots.create();
    advisor.create();
    chat.create(*this);
    hearNews();
    const auto eachSecond = [this] {
        contest.eachSecond();
        dots.eachSecond();
    };
    scheduleNode(*view, eachSecond, 1);
}

void ViewContinue::wireButtons() {
    on("btn_set", [] { the<SceneMain>().showDialog<DlgSoundSet>(); });
    on("btn_kefu", [this] { askCustomerService(); });
    on("btn_platchange", [this] { DlgPlatformTrans::showOffer(*this); });
    on("btn_read", [this] {
        dots.light("btn_read", false);
        contest.refresh();
    });
    on("btn_back", [this] { showRooms(false); });
    on("btn_juxianguan", [this] { DlgRecruitGeneral::open(*this); });

    // Their screens are still to come.
    const auto toCome = [] { showTextTip(TEXT("敬請期待")); };
    for (const auto* button :
         {"btn_wujiang",   "btn_shop",    "btn_plan",         "btn_friend",    "btn_bag",      "btn_task",
          "btn_team",      "btn_emperor", "btn_task_achieve", "btn_goToGuess", "btn_activity", "btn_add",
          "btn_vip",       "btn_areaact", "btn_limitRecruit", "btn_mshop",     "btn_festival", "btn_tavern",
          "btn_onecharge", "pnl_chat",    "scv_chat",         "img_playerhead"})
        on(button, toCome);
    on("btn_rank",
       [toCome] { the<UserData>().uinfo.office < 3 ? showTextTip(TEXT("官職達到縣長才可查看官職排行")) : toCome(); });
}

void ViewContinue::hearNews() {
    hear([this](const PlayerChanged&) { drawPlayer(); });
    hear([this](const MembershipChanged&) { drawMembership(); });
    hear([this](const FriendsNews&) { dots.light("btn_friend", the<Friends>().hasNews()); });
    hear([this](const ServiceAnswered& service) { dots.light("btn_kefu", service.unread); });
    hear([](const RoomFound& room) {
        the<SceneMain>().showView<ViewLoadData>(ViewLoadData::room, from<ServerAssignment>(room.assignment));
    });
}

void ViewContinue::onShow(int platformChange) {
    auto& user = the<UserData>();
    user.watchRid = 0;
    the<Musicplay>().playMusic("bg2");
    showRooms(false);
    drawPlayer();
    drawMembership();
    rooms.chooseOwn();
    events.show("btn_platchange", platformChange == DlgPlatformTrans::offered);
    DlgPlatformTrans::showRequired(platformChange);
    advisor.drawQuestion();
    advisor.speak();
    if (DlgArmsChoice::isDue()) the<SceneMain>().showDialog<DlgArmsChoice>();

    ui["btn_rank"].hide();
    ask({"Cdkey@checkCdkeyOpen", the<Config>().RES_VERSION}, [this](const Json& open) {
        the<DlgSoundSet>().cdkeyOpen = int(toint(open));
        ui["btn_rank"].setVisible(toint(open) > 0);
    });
    ask({"CS@getService"}, [this](const Json& service) {
        dots.light("btn_kefu", service.is_object() && toint(service.value("newLog", Json())) > 0);
    });
    if (user.uinfo.office >= 5)
        ask({"General@getResetSoul"}, [](const Json& reply) {
            const auto resets = from<StarResets>(reply);
            the<UserData>().uinfo.freeStar = resets.free;
            the<UserData>().uinfo.resetStar = resets.resetNum;
        });
    events.refresh();
    dots.refresh();
    contest.refreshButtons();
    askCountry();
    the<Friends>().fetchNews();
    the<ChatHistory>().addHistoryChat();
}

void ViewContinue::showRooms(bool choosing) {
    ui["pnl_go"].setVisible(choosing);
    ui["pnl_readied"].setVisible(!choosing);
}

// ---- The player

void ViewContinue::drawMembership() {
    bool member = false, rewardWaits = false;
    for (const auto& [vipId, card] : the<UserData>().VipInfo) {
        if (card.endTs <= the<TimeUtils>().getUnixTimeStamp()) continue;
        member = true;
        rewardWaits |= !card.fetchTs;
    }
    const std::string picture = member ? "resources/activity/btn_13_05" : "resources/activity/btn_13_04";
    ui["btn_vip"].setVisible(the<UserData>().sellsCards);
    ui["img_vipback"].setVisible(the<UserData>().sellsCards);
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

// ---- Services

void ViewContinue::askCustomerService() {
    the<Platform>().Feedback();
    ask({"CS@read"});
    dots.light("btn_kefu", false);
}
