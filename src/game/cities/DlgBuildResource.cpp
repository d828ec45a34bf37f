#include "DlgBuildResource.h"

#include "Buildings.h"
#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "outputs.h"

namespace {
constexpr int kinds[] = {BuildingRecord::residence, BuildingRecord::market, BuildingRecord::farm};
constexpr int siteOf(int kind) { return kind * 10'000; }  // of `cfg_building`
}  // namespace

void DlgBuildResource::onCreate() {
    for (const int kind : kinds) {
        const auto button = "btn_build" + std::to_string(kind);
        on(button + "1", [this, kind] { build(kind); });
        on(button + "2", [this, kind] { buildEverywhere(kind); });
    }
}

void DlgBuildResource::onShow(int city, int place) {
    cid = city;
    position = place;
}

// Closes when there is nothing left to choose.
void DlgBuildResource::draw() {
    if (!isHeld(cid) || the<Buildings>().at(position)) return onClose();
    const auto& rows = the<ConfigData>().data.cfg_building;
    for (const int kind : kinds) {
        const auto number = std::to_string(kind);
        const auto *site = rows.find(siteOf(kind)), *built = rows.find(siteOf(kind) + 1);
        if (!site || !built) continue;
        ui.label("lb_building" + number)
            .setText(built->desc.empty() ? outputOf(built->bid, built->speed) : built->desc);
        ui.label("lb_cost_" + number).setText(std::to_string(site->costMoney));
        ui.label("lb_time_" + number).setText(TimeUtils::formatTime(site->costTime));
    }
}

void DlgBuildResource::build(int kind) {
    const auto counted = [cid = cid](const Json& begun) {
        auto building = from<BuildingRecord>(begun);
        building.cid = cid;
        the<Musicplay>().playEffect("upRes");
        the<Buildings>().update(building);
        tell(StepDone{});
    };
    claim({"City@build", cid, siteOf(kind), position},
          {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}

void DlgBuildResource::buildEverywhere(int kind) {
    const size_t free = Buildings::places - the<Buildings>().all().size();
    const auto counted = [free, cid = cid](const Json& begun) {
        const auto buildings = from<std::vector<BuildingRecord>>(begun);
        if (!buildings.empty()) the<Musicplay>().playEffect("upRes");
        the<Buildings>().updateOneByOne(cid, buildings);
        if (buildings.size() < free) showTextTip(TEXT("銅錢不足"), palette("red"));
        tell(StepDone{});
    };
    claim({"City@buildKeyRes", cid, siteOf(kind)}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
