#include "LayerCity.h"

#include "Buildings.h"
#include "DlgBuildResource.h"
#include "DlgBuildingUp.h"
#include "DlgUseMSHC.h"
#include "Townsfolk.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/toast.h"
#include "depth.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/production.h"
#include "game/store/healing.h"
#include "game/store/news.h"
#include "game/troops/DlgTroops.h"
#include "game/troops/DlgUseItem.h"
#include "tables/CityType.h"

namespace {
// How a city looks by its type.
struct Skin {
    const char *ground, *wall, *hall;
    float hallSize;
    bool cranes;
};
const Skin small{"resources/bg/bg_1006.jpg", "resources/bg/bg_cityH.png", "resources/btns/btn_taisoufu.png", .61f,
                 true},
    large{"resources/bg/bg_1007.jpg", "resources/bg/bg_cityH_1.png", "resources/btns/btn_taisoufu2.png", 1, false};

// Township or main city.
int typeOf(int cid) {
    const auto* row = the<Cities>().getCfgCityInfoByCid(cid);
    return row ? row->type : CityType::township;
}
const Skin& skinOf(int cid) { return typeOf(cid) == CityType::township ? small : large; }

// The seconds until all works are done: they are finished together.
int64_t workLeft() {
    int64_t left = 0;
    for (const auto& building : the<Buildings>().all())
        left = std::max(left, the<TimeUtils>().secondsUntil(building.upgradeTs));
    return left;
}

std::string placeName(int position) { return "btn_space" + std::to_string(position); }
}  // namespace

void LayerCity::onCreate() {
    auto& ground = ui["pnl_ground"];
    ui.scroll("scv_city").setInner(ground.size());
    ui.scroll("scv_city").jumpTo(50);
    auto& yard = ui["pnl_yard"];
    for (const auto& child : std::vector(yard.children())) stand(*child, child->position());

    places.clear();
    for (int position = 1; position <= Buildings::places; ++position) {
        places.emplace_back(ui[placeName(position)], ui["pnl_signs"]);
        on(placeName(position), [this, position] { tapPlace(position); });
    }
    garrison.create(yard, ui["pnl_signs"]);
    orders.create();

    on("btn_taisoufu", [this] { tapHall(); });
    on("btn_bingying",
       [this] { the<SceneMain>().showDialog<DlgUseItem>(Haste{.tactic = ConfigTactics::ZBMM, .id = cid}); });
    on("btn_gongfang", [this] {
        if (!managing) garrisonIn(cid).hurtArmy.whole() ? DlgUseMSHC::open(cid) : openGarrison();
    });
    on("btn_hurt", [this] { DlgUseMSHC::open(cid); });
    on("btn_juxianguan", [this] { openGarrison(); });

    hear([this](const BuildingsLoaded&) { drawBuildings(); });
    hear([this](const BuildingChanged& changed) { drawChange(changed); });
    hear([this](const CityChanged& changed) {
        if (changed.cid == cid) refresh();
    });
    hear([this](const GarrisonChanged& changed) {
        if (changed.cid != cid) return;
        drawTroops();
        orders.draw();
    });
    hear([this](const OfficeChanged&) { refresh(); });  // an office raises what the city yields
    hear([this](const ClockSetBack&) {
        drawHall();
        the<Buildings>().expect();
        ask({"City@getResource", cid}, [cid = cid](const Json& buildings) {
            the<Buildings>().load(cid, from<std::vector<BuildingRecord>>(buildings));
        });
    });
    const auto cover = [this](bool by) {
        covered = by;
        ui["pnl_signs"].setVisible(!covered);
    };
    cover(!the<SceneMain>().openDialogs().empty());
    hear([cover](const CitiesCovered& by) { cover(by.covered); });
    scheduleNode(
        *view, [this] { look(); }, .1f);
}

// Animations stop while the city is hidden or behind a dialog. The player leaves a city that has fallen, even if that
// happened while he watched a battle.
void LayerCity::look() {
    ui["pnl_yard"].setPace(view->shows() && !covered ? 1 : 0);
    if (!view->shows() || isMine() || !std::exchange(mine, false)) return;
    showTextTip(TEXT("當前城池不再屬於您"));
    tell(LeaveCity{});
}

void LayerCity::onShow(int shown, const std::vector<BuildingRecord>& buildings, bool manages) {
    end();  // whatever an earlier visit still waits for
    begin();
    cid = shown;
    managing = manages;
    mine = isMine();
    the<Buildings>().enter(cid);
    dress();
    drawHall();
    ui["pnl_garrison"].setVisible(!managing);  // whoever only manages the city can't open it
    for (auto& place : places) place.clear();
    drawTroops();
    orders.show(cid);
    the<Buildings>().load(cid, buildings);
}

const RoomCityRecord& LayerCity::city() const { return cityOf(cid); }

bool LayerCity::isMine() const { return the<RoleState>().isMyCityTeam(city().camp); }

void LayerCity::expect(int cid) {
    the<Buildings>().expect();
    for (const auto* picture : {skinOf(cid).ground, skinOf(cid).wall, skinOf(cid).hall}) Picture::expect(picture);
}

void LayerCity::dress() {
    const auto& skin = skinOf(cid);
    ui.image("bg").setPicture(skin.ground);
    ui.image("Image_1").setPicture(skin.wall);
    ui.image("btn_taisoufu").setPicture(skin.hall);
    ui["btn_taisoufu"].setScale(skin.hallSize);
    ui["pnl_cranes"].setVisible(skin.cranes);
    removeTownsfolk(ui["pnl_yard"]);
    addTownsfolk(ui["pnl_yard"]);
}

void LayerCity::refresh() {
    drawHall();
    orders.draw();
    drawTroops();
    tellYields();
}

// ---- What stands there

void LayerCity::drawTroops() {
    garrison.draw(cid);
    ui["btn_hurt"].setVisible(hasSurgeons());
}

// Only the server raises the hall's level.
void LayerCity::drawHall() {
    const bool works = the<TimeUtils>().secondsUntil(city().upgradeTs);
    ui.label("lb_taisoufu_lv").setText(TEXT("太守府{1}級", city().level));
    ui["pnl_hammer"].setVisible(works);
    ui["Text_TaiUpTime"].setVisible(works);
    if (works) countDown(ui.label("Text_TaiUpTime"), city().upgradeTs, [this] { drawHall(); });
}

void LayerCity::drawBuildings() {
    for (int position = 1; position <= Buildings::places; ++position) drawBuilding(position);
    tellYields();
}

void LayerCity::drawBuilding(int position) {
    auto& place = places[size_t(position - 1)];
    const auto* building = the<Buildings>().at(position);
    building ? place.draw(*building) : place.drawEmpty();
}

void LayerCity::drawChange(const BuildingChanged& changed) {
    drawBuilding(changed.position);
    if (changed.what == BuildingChanged::begun) places[size_t(changed.position - 1)].drawDust();
    if (changed.what == BuildingChanged::finished) tellFinished();
    tellYields();
}

// Works that end together make one sound.
void LayerCity::tellFinished() {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    if (std::exchange(lastFinished, now) != now && view->shows()) the<Musicplay>().playEffect("cityBuild");
}

void LayerCity::tellYields() const {
    const auto& role = the<RoleState>().uinfo;
    tell(CityYields{cid, productionOf(the<ConfigData>().data, typeOf(cid), city().level, role.office, role.mode,
                                      the<Buildings>().all())});
}

// ---- What a tap does

void LayerCity::tapHall() {
    const auto left = [cid = cid] { return the<TimeUtils>().secondsUntil(cityOf(cid).upgradeTs); };
    if (left())
        return the<SceneMain>().showDialog<DlgUseItem>(
            Haste{.tactic = ConfigTactics::LBZS, .id = cid, .amount = left}, [cid = cid](const Json&) {
                the<Cities>().updateCityInfo({{"cid", cid}, {"upgradeTs", 0}});
            });
    the<SceneMain>().showDialog<DlgBuildingUp>(cid);
    tell(StepDone{});
}

void LayerCity::tapPlace(int position) {
    const auto* building = the<Buildings>().at(position);
    if (building && the<TimeUtils>().secondsUntil(building->upgradeTs))
        return the<SceneMain>().showDialog<DlgUseItem>(
            Haste{.tactic = ConfigTactics::NGQJ, .id = cid, .amount = whileShown([] { return workLeft(); })},
            [cid = cid](const Json& finished) {
                the<Buildings>().updateOneByOne(cid, from<std::vector<BuildingRecord>>(finished));
            });
    if (building)
        the<SceneMain>().showDialog<DlgBuildingUp>(cid, position);
    else
        the<SceneMain>().showDialog<DlgBuildResource>(cid, position);
    tell(StepDone{});
}

void LayerCity::openGarrison() {
    if (!managing) the<SceneMain>().showDialog<DlgTroops>(cid);
}
