#include "DlgMapArea.h"

#include <algorithm>

#include "core/listeners.h"
#include "core/pictures.h"
#include "engine/Shapes.h"
#include "game/map/LayerAreaMap.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/ConfigColor.h"
#include "game/store/ConfigMap.h"
#include "game/store/UserData.h"
#include "game/store/marches.h"
#include "tables/CityType.h"

namespace {
constexpr Color dark{29, 29, 29}, chosenEdge{255, 235, 127};
constexpr Color plainName{232, 205, 160}, chosenName{255, 218, 68};

// A main city has a bar across it.
void drawCity(Shapes& shapes, Vec at, bool isMain, float times, Color edge, Color flag) {
    const float half = 5 * times, wide = 8 * times, foot = 4 * times;
    for (const float more : {1.f, 0.f}) {
        const auto color = more > 0 ? edge : flag;
        shapes.fill({at.x - half - more, at.y - half - more, 2 * (half + more), 2 * (half + more)}, color);
        if (isMain) shapes.fill({at.x - wide - more, at.y - half - more, 2 * (wide + more), foot + 2 * more}, color);
    }
}

// The player's own, his ally's or another's.
int ownerIcon(const City& city) {
    const auto& user = the<UserData>();
    const auto camp = city.city_info().camp;
    const int type = std::min(city.config_city.type, 2);
    if (user.isMyCityTeam(camp)) return 1058 - type;
    return (user.isAlliance(camp) ? 1060 : 1062) - type;
}
}  // namespace

void DlgMapArea::open(const Screen& view) {
    if (the<UserData>().hasCamps()) return the<SceneMain>().showDialog<DlgMapArea>(std::vector<AllianceRecord>());
    view.ask({"Alliance@getRoomAlliance"}, [](const Json& reply) {
        the<SceneMain>().showDialog<DlgMapArea>(from<std::vector<AllianceRecord>>(reply));
    });
}

void DlgMapArea::onCreate() {
    if (!build("DlgMapArea.csb", false)) return;
    unfolded = false;
    on("btn_close", [this] { onClose(); });
    on("btn_reaveal", [this] { unfold(); });
    auto& area = ui["layout_touch"];
    area.onTouch([this, &area](Touch phase, const Finger& finger) {
        if (phase != Touch::cancelled) moveTo(area.fromScene(finger.point));
    });
}

void DlgMapArea::onShow(const std::vector<AllianceRecord>& alliances) {
    if (the<UserData>().isLYC() && !the<UserData>().in_watch)
        ui.image("img_land").setPicture("resources/map/overview_luoyang.jpg");
    selected = 0;
    std::set<int64_t> holders;
    for (const auto& [cid, city] : the<LayerAreaMap>().cities()) holders.insert(city.city_info().camp);
    powers = powersOf(alliances, holders);
    drawCities();
    drawView();
    drawPowers();
    the<UserData>().guideNextStep();
}

float DlgMapArea::scale() const { return ui["layout_touch"].width() / the<ConfigMap>().MAP_WIDTH; }

// ---- The map

void DlgMapArea::drawCities() {
    auto& node = ui.get<Node>("node_draw");
    node.removeChildren();
    auto& squares = node.add(make<Shapes>());
    const auto threatened = threatenedCities();
    for (const auto& [cid, city] : the<LayerAreaMap>().cities()) {
        const auto& record = city.city_info();
        const bool isMain = city.config_city.type != CityType::township, isChosen = selected && record.camp == selected;
        const Vec at = city.place() * scale();
        drawCity(squares, at, isMain, isChosen ? 1.4f : 1.f, isChosen ? chosenEdge : dark, city.flagColor());

        const auto mark = [&](int icon, Vec place, float size) {
            auto& sign = node.add(make<Image>(iconPicture(icon)), 1);
            sign.setPosition(place);
            sign.setScale(size);
        };
        if (record.camp > 0) mark(ownerIcon(city), at, isChosen ? 1.3f : 1);
        if (threatened.contains(cid))
            mark(1086, at + Vec{0, 5}, 1);
        else if (record.battleId)
            mark(1062, at + Vec{0, 5}, 1);
    }
}

// What the screen shows of it.
void DlgMapArea::drawView() {
    auto& node = ui.get<Node>("node_border");
    node.removeChildren();
    const auto seen = the<LayerAreaMap>().seen();
    node.add(make<Shapes>())
        .outline({seen.x * scale(), seen.y * scale(), seen.width * scale(), seen.height * scale()},
                 ConfigColor::COLOR_GREEN, 2);
}

void DlgMapArea::moveTo(Vec point) {
    the<LayerAreaMap>().centreOn(point * (1 / scale()));
    drawView();
}

// ---- Who is still in the game

void DlgMapArea::drawPowers() {
    fillList(ui.scroll("scv_list"), "DlgMapAreaItem.csb", int(powers.size()), [this](const Ui& row, int index) {
        const auto& power = powers[size_t(index)];
        const bool isChosen = power.camp == selected;
        row["img_chosen"].setVisible(isChosen);
        row["img_allied"].setVisible(power.allied);
        row.panel("lo_color").setBackground(ConfigColor::getColorById(power.color).value_or(Color()));
        row.label("lb_name").setText(power.name);
        row.label("lb_name").setTextColor(isChosen ? chosenName : plainName);
        addLongClickEventListener(row["pnl_row"], [this, camp = power.camp] { select(camp); });
    });
}

void DlgMapArea::select(int64_t camp) {
    selected = camp;
    drawCities();
    drawPowers();
    Vec sum;
    int count = 0;
    for (const auto& [cid, city] : the<LayerAreaMap>().cities()) {
        if (city.city_info().camp != camp) continue;
        sum = sum + city.place();
        ++count;
    }
    if (count) moveTo(sum * (scale() / float(count)));
}

void DlgMapArea::unfold() {
    auto& panel = ui["pnl_tip"];
    if (panel.acting()) return;
    unfolded = !unfolded;
    const float way = panel.width() * (unfolded ? -1.f : 1.f);
    panel.run(act::sequence(act::ease(act::sineInOut, act::moveBy(.3f, {way, 0})),
                            act::call([this] { setButtonPicture(ui.button("btn_reaveal"), unfolded ? 1104 : 1103); })));
}
