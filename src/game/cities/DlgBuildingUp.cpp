#include "DlgBuildingUp.h"

#include <algorithm>

#include "Buildings.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "outputs.h"
#include "tables/CityType.h"

namespace {
constexpr int highestLevel = 20;  // of all kinds

// How many buildings of the same kind could be upgraded now.
int idleLike(int position) {
    const auto all = the<Buildings>().all();
    const auto* building = the<Buildings>().at(position);
    return int(std::ranges::count_if(all, [&](const BuildingRecord& other) {
        return building && other.kind() == building->kind() && other.level() < highestLevel &&
               !the<TimeUtils>().secondsUntil(other.upgradeTs);
    }));
}
}  // namespace

void DlgBuildingUp::onCreate() {
    on("btn_upres", [this] { upgrade(); });
    on("btn_up_all", [this] { upgradeAll(); });
    on("btn_del", [this] { demolish(); });
}

void DlgBuildingUp::onShow(int city, int place) {
    cid = city;
    position = place;
    const auto* stands = the<Buildings>().at(position);
    building = stands ? stands->id : 0;
}

// A city upgrades by itself too. What is worked on leaves nothing to choose.
void DlgBuildingUp::draw() {
    const auto* stands = the<Buildings>().at(position);
    const auto works = position ? stands ? stands->upgradeTs : 0 : cityOf(cid).upgradeTs;
    const bool gone = position && (!stands || stands->id != building);
    if (!isHeld(cid) || gone || the<TimeUtils>().secondsUntil(works)) return onClose();
    position ? drawBuilding(*stands) : drawHall();
}

void DlgBuildingUp::drawHall() {
    constexpr int hallPicture = 1038;
    const auto* place = the<Cities>().getCfgCityInfoByCid(cid);
    const int bid = place ? rowAtLevel(place->type, cityOf(cid).level) : 0;
    const auto& levels = the<ConfigData>().data.cfg_city_level;
    if (const auto* row = levels.find(bid))
        draw({row->name, row->population, row->costMoney, row->costTime, !levels.find(bid + 1)}, bid, hallPicture);
}

void DlgBuildingUp::drawBuilding(const BuildingRecord& building) {
    constexpr int pictures = 1017;  // and the kind
    const auto& levels = the<ConfigData>().data.cfg_building;
    if (const auto* row = levels.find(building.bid))
        draw({row->name, row->speed, row->costMoney, row->costTime, !levels.find(building.bid + 1)}, building.bid,
             pictures + building.kind());
}

void DlgBuildingUp::draw(const Level& level, int bid, int picture) {
    ui.label("lb_title").setText(TEXT(" {1}{2}級", level.name, bid % 100));
    ui.image("img_res").setPicture("resources/panel/border_" + std::to_string(picture) + ".jpg");
    ui.label("lb_desc").setText(outputOf(bid, level.yield));
    ui.label("lb_cost").setText(std::to_string(level.costMoney));
    ui.label("lb_time").setText(TimeUtils::formatTime(level.costTime));
    ui["pnl_cost"].setVisible(!level.highest);
    ui["lb_maxlv_text"].setVisible(level.highest);
    placeButtons(!level.highest);
}

void DlgBuildingUp::placeButtons(bool canGrow) {
    const bool isHall = !position;
    const float middle = panel().width() / 2, aside = 240;
    ui["btn_upres"].setVisible(canGrow);
    ui["btn_up_all"].setVisible(canGrow && !isHall);
    ui["btn_del"].setVisible(!isHall);
    ui["btn_upres"].setX(isHall ? middle : middle - aside);
    ui["btn_del"].setX(canGrow ? middle + aside : middle);
}

// ---- What is chosen

void DlgBuildingUp::upgrade() {
    if (position) {
        claim({"City@upgradeRes", building}, [cid = cid](const Json& begun) {
            the<Musicplay>().playEffect("upRes");
            auto changed = from<BuildingRecord>(begun);
            changed.cid = cid;
            the<Buildings>().update(changed);
        });
    } else {
        claim({"City@upgradeCity", cid}, [](const Json& begun) {
            const auto city = from<RoomCityRecord>(begun);
            the<Musicplay>().playEffect("upCity");
            the<Cities>().updateCityInfo({{"cid", city.cid}, {"level", city.level}, {"upgradeTs", city.upgradeTs}});
        });
        tell(StepDone{});
    }
    onClose();
}

void DlgBuildingUp::upgradeAll() {
    claim({"City@upKeyRes", building}, [cid = cid, possible = idleLike(position)](const Json& begun) {
        const auto buildings = from<std::vector<BuildingRecord>>(begun);
        if (!buildings.empty()) the<Musicplay>().playEffect("upRes");
        the<Buildings>().updateOneByOne(cid, buildings);
        if (int(buildings.size()) < possible) showTextTip(TEXT("銅錢不足,請稍後再試"), palette("red"));
        tell(StepDone{});
    });
    onClose();
}

// That ends the upgrading by itself too.
void DlgBuildingUp::demolish() {
    claim({"City@demolition", building}, [cid = cid, id = building](const Json&) {
        the<Buildings>().remove(id);
        auto garrison = garrisonIn(cid);
        garrison.auto_ = garrison.autoNum = 0;
        the<Cities>().updateGarrison(garrison);
    });
    onClose();
}
