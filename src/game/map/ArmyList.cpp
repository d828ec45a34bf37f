#include "ArmyList.h"

#include <algorithm>

#include "DlgMarchList.h"
#include "engine/ListView.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"
#include "game/store/words/names.h"
#include "marchPicture.h"

namespace {
void drawRow(const Ui& row, const MarchRecord& march) {
    row.image("sp_type").setPicture(marchPicture(march));
    row.label("lb_name").setText(cityName(march.tarcid));
    auto& time = row.label("lb_time");
    const bool fights = march.state == MarchRecord::fighting;
    time.setTextColor(fights ? Color{255, 96, 72} : Color{240, 205, 90});
    if (fights) return time.setText(TEXT("戰鬥中"));
    countDown(time, march.ets);
}
}  // namespace

void ArmyList::create() {
    unfolded = true;
    column.on("pnl_fold", [this] {
        unfolded = !unfolded;
        draw();
    });
    column.on("armylist", [] {
        the<SceneMain>().showDialog<DlgMarchList>();
        tell(StepDone{});
    });
    column.hear([this](const MarchChanged& news) {
        unfolded |= news.isNew;
        if (news.isNew || the<RoleState>().isMyTeam(news.march)) draw();
    });
    column.hear([this](const MarchEnded& news) {
        if (the<RoleState>().isMyTeam(news.march)) draw();
    });
    column.hear([this](const CityChanged& city) {  // a target may have become the player's own
        const auto isThere = [&](const MarchRecord& march) { return march.tarcid == city.cid; };
        if (std::ranges::any_of(ownMarches(), isThere)) draw();
    });
    draw();
}

// The next to arrive; the dialog shows all.
void ArmyList::draw() const {
    constexpr float head = 38, rowHeight = 34;
    const size_t mostRows = the<RoleState>().inCampMode() ? 2 : 5;  // the contests need room for more
    const auto marches = ownMarches();
    const auto shown = unfolded ? std::min(marches.size(), mostRows) : 0;
    auto &panel = column.ui["node_armylist"], &list = column.ui["armylist"];
    column.ui.label("lb_armies").setText(TEXT("行軍 {1}", marches.size()));
    column.ui["img_fold"].setScale({1, unfolded ? 1.f : -1.f});
    list.removeChildren();
    list.setSize({list.width(), float(shown) * rowHeight});
    panel.setSize({panel.width(), head + list.height()});
    panel.layOut();
    for (size_t i = 0; i < shown; ++i) {
        auto& row = list.add(loadItem("LayerAreaMapItem.csb"));
        row.setPosition({0, list.height() - float(i + 1) * rowHeight});
        drawRow(Ui(row), marches[i]);
    }
    panel.setVisible(!marches.empty());
    column.ui.get<ListView>("lst_column").arrange();
}
