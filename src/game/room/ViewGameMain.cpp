#include "ViewGameMain.h"

#include "DlgMapArea.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/toast.h"
#include "engine/Stage.h"
#include "engine/pass.h"
#include "game/cities/DlgCityInfo.h"
#include "game/cities/LayerCity.h"
#include "game/endings/DlgGameOverSimple.h"
#include "game/endings/DlgProCompensation.h"
#include "game/endings/wayOut.h"
#include "game/guide/DlgGuide.h"
#include "game/guide/lessonPlan.h"
#include "game/map/LayerAreaMap.h"
#include "game/map/SideColumn.h"
#include "game/map/Warnings.h"
#include "game/platform/Platform.h"
#include "game/scene/DlgAlertYesNo.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/news.h"

void ViewGameMain::onCreate() {
    the<Musicplay>().playMusic("bg2");
    the<LayerAreaMap>().create(layers["pnl_map"]);
    the<LayerAreaMap>().showSmallMap(ui["pnl_draw"]);
    the<SideColumn>().create(ui["pnl_left"]);
    the<Warnings>().create(ui["pnl_warm"]);
    top.create();
    cityBar.create();
    guidance.create();  // first, as the menu depends on how far a newcomer is
    menu.create();
    survey.create();
    wireButtons();
    hearWishes();
    const auto eachSecond = [this] {
        top.eachSecond();
        menu.eachSecond();
    };
    scheduleNode(*view, eachSecond, 1);
}

void ViewGameMain::wireButtons() {
    on("btn_lobby", [this] { askToLeave(); });
    on("btn_cityback", [this] { leaveCity(); });
    on("img_mapinfo", [this] { DlgMapArea::open(*this); });
}

void ViewGameMain::hearWishes() {
    hear([this](const EnterCity& city) { enterCity(city.cid, city.managing); });
    hear([this](const LeaveCity&) { leaveCity(); });
    hear([this](const ChooseTarget&) {  // the map needs all the room
        isManageCity = false;
        backWorld();
        layers["node_ui"].hide();
    });
    hear([this](const TargetChosen&) { layers["node_ui"].show(); });
    hear([this](const CentreOn& city) {  // from wherever he is
        endBattle();
        isManageCity = false;  // the list would cover it
        if (layers["pnl_city"].visible()) leaveCity();
        the<LayerAreaMap>().centerToCity(city.cid);
    });
    hear([this](const CityChanged& city) {
        constexpr int setOut = 9;  // the guide that waits for a victory
        if (city.cid == tutorialRoom::firstPrize && the<RoleState>().uinfo.guideStep == setOut) teach();
    });
    hear([this](const GameOver& end) {
        if (!end.mine) return;
        the<DlgAlertYesNo>().onClose();  // what he was asked doesn't matter any more
        tellEnd(true);
    });
}

void ViewGameMain::onShow(int platformChange) {
    if (the<RoleState>().isLYC()) ui.image("img_land").setPicture("resources/map/luoyang.jpg");
    showInside(false);
    events.show("btn_platchange", platformChange == DlgPlatformTrans::offered);
    if (DlgPlatformTrans::showRequired(platformChange)) return DlgProCompensation::offer();

    if (DlgGameOverSimple::isDue()) {
        GameScheduler::performWithDelayGlobal(whileShown([this] { tellEnd(false); }), .2f);
        return;
    }
    GameScheduler::performWithDelayGlobal(whileShown([this] { teach(); }), 0);  // once all parts can hear it
    DlgProCompensation::offer();
    refresh();
    events.askContest();
    survey.refresh();
    ask({"Home@setAdvertisingID", the<Platform>().getDeviceAAId()});
}

void ViewGameMain::onClose() {
    the<SideColumn>().removeLayout();
    the<Warnings>().removeLayout();
    the<LayerAreaMap>().removeLayout();
    the<LayerCity>().removeLayout();
    MainView::onClose();
}

// ---- Into a city and back

void ViewGameMain::enterCity(int cid, bool managing) {
    LayerCity::expect(cid);
    ask({"City@getResource", cid}, [=, this](const Json& buildings) {
        if (!layers["node_ui"].visible()) return;  // he is choosing a target by now
        if (!isHeld(cid)) return showTextTip(TEXT("當前城池不再屬於您"));
        isManageCity = managing;
        if (managing) the<DlgCityInfo>().onClose();
        the<LayerAreaMap>().select(0);
        cityBar.show(cid);
        if (!the<LayerCity>().view) the<LayerCity>().create(layers["pnl_city"]);
        the<LayerCity>().onShow(cid, from<std::vector<BuildingRecord>>(buildings), managing);
        showInside(true);
        the<LayerAreaMap>().centerToCity(cid);
        the<LayerAreaMap>().rest();
        tell(StepDone{});
    });
}

void ViewGameMain::leaveCity() {
    ask({"City@quitCity"});
    if (!menu.hasRank()) askAboutCodes();  // the first call may have been refused
    backWorld();
    tell(StepDone{});
}

// What a city looks like from within needn't be kept for the map.
void ViewGameMain::backWorld() {
    showInside(false);
    if (the<LayerCity>().view) {
        the<LayerCity>().removeLayout();
        Stage::purge();
    }
    if (std::exchange(isManageCity, false)) the<SceneMain>().showDialogNow<DlgCityInfo>(true);
}

// What lies over both stands still.
void ViewGameMain::showInside(bool inside) {
    auto &map = layers["pnl_map"], &city = layers["pnl_city"];
    if (inside)
        pass(map.visible() ? Passage{.seconds = .25f, .goes = &map, .on = &city, .grows = 1.3f}
                           : Passage{.seconds = .25f});
    else if (city.visible())
        pass({.seconds = .25f, .comes = the<LayerAreaMap>().view.get(), .from = 1.2f, .goes = &city, .on = &map});
    city.setVisible(inside);
    map.setVisible(!inside);
    ui["pnl_inside"].setVisible(inside);
    ui["pnl_outside"].setVisible(!inside);
    menu.enterCity(inside);
    const auto& user = the<RoleState>();
    ui["btn_city"].setVisible(!user.in_watch && !user.isLYC());
    ui["btn_lobby"].setVisible(user.in_watch || user.isEmperor() || user.isLYC());  // from others one surrenders
}

// ---- The tutorial goes on, wherever the player is

void ViewGameMain::teach() {
    const auto& user = the<RoleState>();
    const int guide = user.in_watch || user.in_guide ? 0 : guideDue();
    if (!guide) return;
    endBattle();
    tell(TargetChosen{});
    isManageCity = false;
    backWorld();
    the<SceneMain>().closeAllDialogNotClear();
    the<SceneMain>().showDialogGuide<DlgGuide>(guide);
}

// ---- The end

void ViewGameMain::askToLeave() {
    if (the<RoleState>().in_watch) return stopWatching(*this);
    if (DlgGameOverSimple::isDue()) return the<SceneMain>().showDialog<DlgGameOverSimple>(false);
    the<SceneMain>().showDialogAlertYesNo(TEXT("離開後將失去本局的所有城池，\n主公確定返回大廳？"),
                                          whileShown([this] { quitRoom(*this, {"Map@quitRoom"}, goHome); }));
}

// Whatever the player was doing, he is called away from it.
void ViewGameMain::tellEnd(bool live) {
    endBattle();
    tell(TargetChosen{});
    isManageCity = false;
    backWorld();
    the<SceneMain>().closeAllDialog();
    the<SceneMain>().showDialog<DlgGameOverSimple>(live);
}
