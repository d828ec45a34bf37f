#include "Warnings.h"

#include <algorithm>

#include "core/UICommon.h"
#include "core/strings.h"
#include "engine/Armature.h"
#include "game/scene/wishes.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "game/store/words/names.h"

namespace {
constexpr size_t inRow = 3, mostShown = 9;
constexpr float step = 70;
}  // namespace

void Warnings::onCreate() {
    cities.clear();
    seen.clear();
    unfolded = false;
    on("btn_allWarm", [this] {
        unfolded = !unfolded;
        draw();
    });
    hear([this](const MarchChanged&) { refresh(); });
    hear([this](const MarchEnded&) { refresh(); });
    hear([this](const CityChanged&) { refresh(); });  // it may be another's now
    draw();
    refresh();
}

void Warnings::refresh() {
    const auto threatened = threatenedCities();
    std::erase_if(seen, [&](int cid) { return !threatened.contains(cid); });
    if (std::ranges::equal(threatened, cities)) return;
    cities.assign(threatened.begin(), threatened.end());
    draw();
}

// From the right, in rows of three. More than one row has to be unfolded.
void Warnings::draw() {
    auto& list = ui["pnl_warmL"];
    list.removeChildren();
    const size_t shown = std::min({cities.size(), mostShown, unfolded ? mostShown : inRow});
    for (size_t i = 0; i < shown; ++i) addAlarm(i);
    view->setVisible(!cities.empty());

    auto& fold = ui["btn_allWarm"];
    fold.setVisible(cities.size() > inRow);
    fold.setScale({1, unfolded ? -1.f : 1.f});
}

void Warnings::addAlarm(size_t number) {
    const int cid = cities[number];
    auto& entry = ui["pnl_warmL"].add(loadItem("NodeCityWarm.csb"));
    entry.setPosition(
        {view->width() - step * float(number % inRow + 1), view->height() - step * float(number / inRow + 1)});
    const Ui widgets(entry);
    widgets.label("Text_name").setText(utf8sub(cityName(cid), 1, 1));
    widgets.on("btn_warm", [this, cid] { look(cid); });
    if (seen.contains(cid)) return;
    UICommon::addEffectFile("evil_crisis");
    widgets.get<Node>("node_alarm").add(make<Armature>("evil_crisis")).play("Animation1", Loop::forever);
}

void Warnings::look(int cid) {
    seen.insert(cid);
    draw();
    tell(CentreOn{cid});
}
