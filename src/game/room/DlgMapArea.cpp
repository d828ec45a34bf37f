#include "DlgMapArea.h"

#include <algorithm>
#include <cmath>

#include "core/palette.h"
#include "core/pictures.h"
#include "core/strings.h"
#include "engine/Shapes.h"
#include "game/map/LayerAreaMap.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigMap.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "tables/CityType.h"

namespace {
constexpr Color plainName{232, 205, 160}, chosenName{255, 218, 68};
constexpr Color darkLetter = palette("soot"), lightLetter = palette("ivory");

// A town's sign: the lord's colour shows through its windows, under a roof that tells whose side he is on.
struct Sign {
    const char* kind;
    std::vector<Rect> windows;
    Vec letter;
    float letterSize;
};
const Sign township{"town", {{-9, -12.5f, 18, 16}}, {0, -5}, 14};
const Sign mainCity{"city", {{-18, -16, 36, 9}, {-11, -8, 22, 12}}, {0, -6.5f}, 17};

// The player's own, his ally's or another's.
std::string sideOf(int64_t camp) {
    const auto& user = the<RoleState>();
    if (camp <= 0) return "free";
    if (user.isMyCityTeam(camp)) return "own";
    return user.isAlliance(camp) ? "ally" : "other";
}

// Colours that some people can't tell apart are hatched in different ways.
std::string washOf(int color) {
    constexpr int hatches[] = {0, 0, 0, 3, 4, 1, 1, 2, 0, 2, 3, 4, 4};
    return "resources/map/wash_" + std::to_string(hatches[size_t(color) % std::size(hatches)]) + ".png";
}

// Aligns the hatching, so that its strokes run on from one town to the next.
Vec onHatch(Vec place) {
    constexpr float apart = 12;
    return {std::round(place.x / apart) * apart, std::round(place.y / apart) * apart};
}

bool isLight(Color color) { return color.r * 3 + color.g * 6 + color.b > 1400; }

void drawSign(Node& on, const Sign& sign, const std::string& side, Color flag, const std::string& letter, bool chosen) {
    const auto picture = [&](const std::string& look) {
        return make<Image>("resources/map/" + look + "_" + sign.kind + ".png");
    };
    if (chosen) on.add(picture("chosen"));
    auto& colors = on.add(make<Shapes>());
    for (const auto& window : sign.windows) colors.fill(window, flag);
    on.add(picture(side));
    if (side == "free") return;
    auto& name = on.add(make<Label>(letter, sign.letterSize, isLight(flag) ? darkLetter : lightLetter));
    name.setPosition(sign.letter);
}
}  // namespace

void DlgMapArea::open(const Screen& view) {
    if (the<RoleState>().hasCamps()) return the<SceneMain>().showDialogNow<DlgMapArea>();
    view.ask({"Alliance@getRoomAlliance"},
             [](const Json& reply) { the<SceneMain>().showDialogNow<DlgMapArea>(reply); });
}

void DlgMapArea::onCreate() {
    layOut(0);
    on("btn_close", [this] { onClose(); });
    on("btn_reaveal", [this] { unfold(); });
    hear([this](const AllianceChanged&) {
        ask({"Alliance@getRoomAlliance"},
            [this](const Json& reply) { alliances = from<std::vector<AllianceRecord>>(reply); });
    });
    auto& area = ui["layout_touch"];
    area.onTouch([this, &area](Touch phase, const Finger& finger) {
        if (phase != Touch::cancelled) moveTo(area.fromScene(finger.point));
    });
}

void DlgMapArea::onShow(const Json& allied) {
    alliances = from<std::vector<AllianceRecord>>(allied);
    selected = 0;
    if (the<RoleState>().isLYC()) ui.image("img_land").setPicture("resources/map/overview_luoyang.jpg");
    tell(StepDone{});
}

void DlgMapArea::draw() {
    std::set<int64_t> holders;
    for (const auto& [cid, city] : the<LayerAreaMap>().cities()) holders.insert(city.city_info().camp);
    powers = powersOf(alliances, holders);
    drawCities();
    drawView();
    drawPowers();
}

float DlgMapArea::scale() const { return ui["layout_touch"].width() / the<ConfigMap>().MAP_WIDTH; }

// ---- The map

// Round each town the land takes its lord's colour, so that a realm is seen from afar.
void DlgMapArea::drawCities() {
    auto& node = ui.get<Node>("node_draw");
    node.removeChildren();
    auto& realms = node.add(make<Node>());
    const auto threatened = threatenedCities();
    for (const auto& [cid, city] : the<LayerAreaMap>().cities()) {
        const auto& record = city.city_info();
        const bool isChosen = selected && record.camp == selected;
        const Vec at = city.place() * scale();
        if (record.camp > 0) {
            const auto power = std::ranges::find(powers, record.camp, &Power::camp);
            auto& wash = realms.add(make<Image>(washOf(power == powers.end() ? 0 : power->color)));
            wash.setPosition(onHatch(at));
            wash.setColor(city.flagColor());
            wash.setOpacity(isChosen ? 130 : selected ? 40 : 85);
        }

        auto& town = node.add(make<Node>(), 1 + the<ConfigMap>().MAP_HEIGHT - city.config_city.y);
        town.setPosition(at);
        town.setScale(isChosen ? 1.3f : record.camp > 0 ? 1 : .75f);
        drawSign(town, city.config_city.type == CityType::township ? township : mainCity, sideOf(record.camp),
                 city.flagColor(), city.flagLetter(), isChosen);
        if (threatened.contains(cid) || record.battleId) {
            const char* what = threatened.contains(cid) ? "threat" : "fought";
            town.add(make<Image>("resources/map/" + std::string(what) + ".png")).setPosition({0, 21});
        }
    }
}

// What the screen shows of it.
void DlgMapArea::drawView() {
    auto& node = ui.get<Node>("node_border");
    node.removeChildren();
    const auto seen = the<LayerAreaMap>().seen();
    const Rect frame{seen.x * scale(), seen.y * scale(), seen.width * scale(), seen.height * scale()};
    auto& lines = node.add(make<Shapes>());
    lines.outline({frame.x - 1, frame.y - 1, frame.width + 2, frame.height + 2}, palette("soot"), 4);
    lines.outline(frame, ConfigColor::COLOR_GREEN, 2);
}

void DlgMapArea::moveTo(Vec point) {
    the<LayerAreaMap>().centreOn(point * (1 / scale()));
    drawView();
}

// ---- The powers that are left

void DlgMapArea::drawPowers() {
    fillList(ui.scroll("scv_list"), "DlgMapAreaItem.csb", int(powers.size()), [this](const Ui& row, int index) {
        const auto& power = powers[size_t(index)];
        const bool isChosen = power.camp == selected;
        row["img_chosen"].setVisible(isChosen);
        row["img_allied"].setVisible(power.allied);
        auto& sign = row.get<Node>("node_sign");
        sign.removeChildren();
        drawSign(sign, township, sideOf(power.camp), ConfigColor::getColorById(power.color).value_or(Color()),
                 utf8sub(power.name, 1, 1), isChosen);
        row.label("lb_name").setText(power.name);
        row.label("lb_name").setTextColor(isChosen ? chosenName : plainName);
        row.on("pnl_row", [this, camp = power.camp] { select(camp); });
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
    if (ui["pnl_tip"].acting()) return;
    unfolded = !unfolded;
    layOut(.3f);
}

// The map is in the middle of what the list leaves free of the table, and no larger than that.
void DlgMapArea::layOut(float seconds) {
    auto &list = ui["pnl_tip"], &map = ui["pnl_land"];
    const auto table = ui["pnl_map"].size();
    const float free = table.width - (unfolded ? list.width() : 0);
    list.run(act::sequence(act::ease(act::sineInOut, act::moveTo(seconds, {free, list.position().y})),
                           act::call([this] { setButtonPicture(ui.button("btn_reaveal"), unfolded ? 1104 : 1103); })));
    map.run(act::ease(act::sineInOut, act::together(act::moveTo(seconds, {free / 2, table.height / 2}),
                                                    act::scaleTo(seconds, std::min(free / map.width(), 1.f)))));
}
