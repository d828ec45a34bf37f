#include "ViewGameMain.h"

#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "game/battles/LayerBattle.h"
#include "game/cities/LayerCity.h"
#include "game/endings/DlgGameOverSimple.h"
#include "game/endings/DlgGiveUp.h"
#include "game/endings/DlgProCompensation.h"
#include "game/endings/myEnd.h"
#include "game/map/LayerAreaMap.h"
#include "game/map/SideColumn.h"
#include "game/map/Warnings.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/settings/DlgSoundSet.h"
#include "game/store/ChatHistory.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "roomTime.h"
#include "tables/cities.h"

void ViewGameMain::onCreate() {
    the<Musicplay>().playMusic("bg2");
    build("ViewGameMain.csb");
    the<LayerAreaMap>().create(ui["pnl_map"]);
    the<LayerAreaMap>().showSmallMap(ui["pnl_draw"]);
    the<SideColumn>().create(ui["pnl_left"]);
    the<Warnings>().create(ui["pnl_warm"]);
    the<LayerCity>().create(ui["pnl_city"]);
    the<LayerBattle>().create(ui["pnl_battle"], [this] { endBattle(); });
    chat.create(*this);

    on("btn_set", [] { the<SceneMain>().showDialog<DlgSoundSet>(); });
    on("btn_lobby", [this] { DlgGiveUp::open(*this); });
    on("btn_cityback", [this] { backWorld(); });
    on("btn_platchange", [this] { DlgPlatformTrans::showOffer(*this); });
    hear([this](const PlayerChanged&) { drawPurse(); });
    hear([this](const WatchBattle& battle) { showBattle(battle); });
    hear([this](const EnterCity& city) { enterCity(city.cid, city.managing); });
    hear([this](const LeaveCity&) { backWorld(); });
    hear([this](const ChooseTarget&) {  // the map needs all the room
        backWorld();
        ui["pnl_hud"].hide();
    });
    hear([this](const TargetChosen&) { ui["pnl_hud"].show(); });
    hear([](const CentreOn& city) { the<LayerAreaMap>().centerToCity(city.cid); });
    hear([this](const GameOver& end) {
        if (end.mine) tellEnd();
    });
    scheduleNode(
        *view, [this] { drawTime(); }, 1);
}

void ViewGameMain::onShow(int platformChange) {
    if (the<UserData>().isLYC()) ui.image("img_land").setPicture("resources/map/luoyang.jpg");
    ui["btn_platchange"].setVisible(platformChange == DlgPlatformTrans::offered);
    drawPurse();
    drawTime();
    if (DlgPlatformTrans::showRequired(platformChange)) return;

    if (isOver()) {
        GameScheduler::performWithDelayGlobal(whileShown([this] { tellEnd(); }), .2f);
        return;
    }
    DlgProCompensation::offer();
    the<ChatHistory>().addHistoryChat();
    ask({"Home@setAdvertisingID", the<Platform>().getDeviceAAId()});
}

void ViewGameMain::onClose() {
    the<SideColumn>().removeLayout();
    the<Warnings>().removeLayout();
    the<LayerAreaMap>().removeLayout();
    the<LayerCity>().removeLayout();
    the<LayerBattle>().removeLayout();
    removeLayout();
}

void ViewGameMain::drawPurse() {
    drawPlayer();
    const auto& user = the<UserData>();
    const auto coin = std::to_string(std::max<int64_t>(user.uinfo.coin, 0));
    ui.label("lb_tongqian").setText(user.isLYC() ? "9999999+" : coin);  // there it never ends
    ui.label("lb_liangcao").setText(std::to_string(std::max<int64_t>(user.uinfo.food, 0)));
}

void ViewGameMain::drawTime() {
    const auto& user = the<UserData>();
    const auto time = user.isLYC() ? luoyangTime : roomTime;
    ui.label("Text_year").setText(time(user.roomInfo, the<TimeUtils>().getUnixTimeStamp()));
}

// ---- Into a city and back

void ViewGameMain::enterCity(int cid, bool managing) {
    ui.label("Text_cityName").setText(the<UserData>().getCfgCityInfoByCid(cid)->name);
    the<LayerCity>().onShow(cid, managing);
    showInside(true);
}

void ViewGameMain::backWorld() { showInside(false); }

void ViewGameMain::showInside(bool inside) {
    for (const auto* widget : {"pnl_city", "pnl_inside"}) ui[widget].setVisible(inside);
    for (const auto* widget : {"pnl_map", "pnl_outside"}) ui[widget].setVisible(!inside);
}

// ---- Battles

void ViewGameMain::showBattle(const WatchBattle& battle) {
    the<SceneMain>().closeAllDialogNotClear();
    ui["pnl_world"].hide();
    ui["pnl_battle"].show();
    the<LayerBattle>().loadBattle(battle);
}

void ViewGameMain::endBattle() {
    the<LayerBattle>().stop();
    the<Musicplay>().stopAllGameMusic();
    ui["pnl_battle"].hide();
    ui["pnl_world"].show();
    the<Musicplay>().playMusic("bg2");
}

// ---- The end

// Whatever the player was doing, he is called away from it.
void ViewGameMain::tellEnd() {
    the<LayerBattle>().stop();
    if (ui["pnl_battle"].visible()) endBattle();
    tell(TargetChosen{});
    backWorld();
    the<SceneMain>().closeAllDialog();
    the<SceneMain>().showDialog<DlgGameOverSimple>();
}
