#include "CityMenu.h"

#include <algorithm>
#include <cmath>

#include "City.h"
#include "DlgScoutInfo.h"
#include "cityButtons.h"
#include "core/Config.h"
#include "core/toast.h"
#include "engine/Stage.h"
#include "engine/Touches.h"
#include "game/contest/DlgEmperorAffairs.h"
#include "game/contest/DlgEmperorDefend.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/scene/wishes.h"
#include "game/store/Roads.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/scouting.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "game/troops/DlgTroops.h"
#include "tables/CityType.h"

namespace {
constexpr const char* all[] = {"btn_intocity",     "btn_attack",  "btn_detect",
                               "btn_intelligence", "btn_affairs", "btn_set_defences"};
constexpr int linesShown = 6;
size_t listed(const City& city) { return std::min<size_t>(city.generals().size(), linesShown); }
constexpr Size listOf(size_t generals) { return {190, 20 + 31 * float(generals)}; }

// Clockwise round the city, from its upper left; on its other side they are mirrored.
constexpr Vec around[] = {{-84, 112}, {20, 128}, {124, 76}, {142, -28}, {104, -130}, {10, -184}, {-94, -146}};
constexpr Size buttonSize{84, 96};

// Below the names of the city and its owner.
float tipFor(int type) { return type == CityType::palace ? -162 : type == CityType::township ? -100 : -118; }

Rect boxAround(Vec middle, Size size) {
    return {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

// Whether a finger would reach the map everywhere in this box: nothing on the screen lies over it. Dialogs don't count,
// they will close.
bool isFree(const Screen& map, Vec middle, Size size) {
    if (!Touches::mayReach(*map.view)) return true;  // nobody can tell now
    constexpr float lowest = 40;                     // of what lies there: the purse
    const auto screen = the<Config>().GAME_SCREEN_SIZE;
    const auto& land = map.ui["node_map"];
    auto* layer = map.view.get();
    while (layer->parent() && layer->parent()->parent()) layer = layer->parent();
    const int rows = int(std::ceil(size.height / lowest));
    for (const float x : {-.5f, 0.f, .5f})
        for (int row = 0; row <= rows; ++row) {
            const Vec point = middle + Vec{size.width * x, size.height * (float(row) / float(rows) - .5f)};
            if (!Rect{0, 0, screen.width, screen.height}.contains(point)) return false;
            const auto hit = Touches::under(*layer, map.view->toScene(point));
            if (hit.empty() || hit.front().get() != &land) return false;
        }
    return true;
}
}  // namespace

void CityMenu::create() {
    cid = 0;
    map.on("btn_intocity", [this] { tell(EnterCity{cid}); });
    map.on("btn_attack", [this] {
        the<SceneMain>().showDialog<DlgTroops>(cid);
        tell(StepDone{});
    });
    map.on("btn_detect", [this] { askToScout(); });
    map.on("btn_intelligence", [this] { the<SceneMain>().showDialog<DlgScoutInfo>(cid); });
    map.on("btn_affairs", [this] { DlgEmperorAffairs::open(map, cid); });
    map.on("btn_set_defences", [this] { the<SceneMain>().showDialog<DlgEmperorDefend>(cid); });
}

void CityMenu::close() {
    open = false;
    places.clear();
    for (const auto* button : all) map.ui[button].hide();
}

bool CityMenu::draw(const City& city, Vec point) {
    cid = city.config_city.cid;
    at = point;
    map.ui.get<Node>("node_menu").setPosition(at);
    const bool small = city.config_city.type == CityType::township;
    map.ui.label("Text_levelTip")
        .setText(TEXT("{1}級{2}", city.city_info().level, small ? TEXT("鄉鎮") : TEXT("城池")));
    map.ui["img_levelTip"].setY(tipFor(city.config_city.type));

    const auto buttons = cityButtons(cid);
    const auto stands = [this](const std::string& button) { return places.contains(button); };
    const bool fits = places.size() == buttons.size() && std::ranges::all_of(buttons, stands) && listed(city) <= lines;
    const bool found = (std::exchange(open, true) && fits) || findRoom(city, buttons);
    for (size_t number = 0; number < buttons.size(); ++number) fanOut(buttons[number], number);
    drawGenerals(city);
    return found;
}

// Buttons that stay keep their places.
bool CityMenu::findRoom(const City& city, const std::vector<std::string>& buttons) {
    auto& menu = map.ui.get<Node>("node_menu");
    const bool shown = menu.visible();
    menu.hide();  // so that it doesn't count as an obstacle
    std::erase_if(places, [&](const auto& place) { return !std::ranges::count(buttons, place.first); });
    for (const auto* button : all)
        if (!places.contains(button)) map.ui[button].hide();
    bool found = true;
    if (places.empty())
        found = spreadOut(buttons);
    else
        for (const auto& button : buttons) found &= places.contains(button) || placeNext(button);
    auto& tip = map.ui["img_levelTip"];
    tip.setVisible(::isFree(map, at + tip.position(), tip.size()));
    lines = listed(city);
    found &= placeGenerals();
    menu.setVisible(shown);
    return found;
}

// Above the city on its right if nothing lies there, else wherever most of them can be seen.
bool CityMenu::spreadOut(const std::vector<std::string>& buttons) {
    const size_t count = buttons.size();
    size_t most = 0, first = 1;
    side = 1;
    for (const size_t from : {1, 2, 0, 3, 4, 5})
        for (const float to : {1.f, -1.f}) {
            if (most == count || from + count > std::size(around)) continue;
            size_t free = 0;
            for (size_t i = from; i < from + count; ++i) free += isFree({around[i].x * to, around[i].y}, buttonSize);
            if (free > most) most = free, side = to, first = from;
        }
    next = first + count;
    for (size_t i = 0; i < count; ++i) places[buttons[i]] = {around[first + i].x * side, around[first + i].y};
    return most == count;
}

// After the others, or else wherever there is room.
bool CityMenu::placeNext(const std::string& button) {
    for (const float to : {side, -side})
        for (size_t i = 0; i < std::size(around); ++i) {
            const Vec place = around[(next + i) % std::size(around)];
            if (!isFree({place.x * to, place.y}, buttonSize)) continue;
            places[button] = {place.x * to, place.y};
            return true;
        }
    places[button] = {};
    return false;
}

// On the side where the buttons aren't, or behind them.
bool CityMenu::placeGenerals() const {
    constexpr float beside = 205, behind = 295;
    auto& list = map.ui["pnl_info"];
    list.setPosition({-beside * side, 0});
    for (const float y : {0.f, -70.f, 70.f, -140.f, 140.f, -210.f, 210.f})
        for (const float x : {-beside * side, behind * side, -behind * side})
            if (!lines || isFree({x, y}, listOf(lines))) {
                list.setPosition({x, y});
                return true;
            }
    return false;
}

// On the map, and beside its buttons.
bool CityMenu::isFree(Vec place, Size size) const {
    const auto box = boxAround(place, size);
    return std::ranges::none_of(places,
                                [&](const auto& one) { return box.meets(boxAround(one.second, buttonSize)); }) &&
           ::isFree(map, at + place, size);
}

void CityMenu::fanOut(const std::string& name, size_t number) const {
    constexpr float step = .08f;
    auto& button = map.ui[name];
    if (button.visible()) return;
    button.show();
    button.stopActions();
    button.setPosition({});
    button.setScale(.6f);
    button.setOpacity(0);
    button.run(
        act::sequence(act::delay(step / 2 * float(number)),
                      act::together(act::fadeIn(step), act::scaleTo(step, 1), act::moveTo(step, places.at(name)))));
}

void CityMenu::drawGenerals(const City& city) const {
    const auto generals = city.generals();
    auto& list = map.ui["pnl_info"];
    list.setVisible(!generals.empty());
    list.setSize(listOf(listed(city)));
    list.layOut();
    for (int i = 0; i < linesShown; ++i) {
        auto &name = map.ui.label("lbl_general_" + std::to_string(i + 1)),
             &soldiers = map.ui.label("lbl_generalNum_" + std::to_string(i + 1));
        const auto* general = size_t(i) < generals.size() ? generals[size_t(i)] : nullptr;
        const auto* row = general ? the<ConfigData>().data.cfg_general.find(general->gid) : nullptr;
        name.setText(row ? row->name : "");
        soldiers.setText(row ? std::to_string(general->armynum) : "");
        if (row) name.setTextColor(ConfigColor::ofGeneral(row->quality));
    }
}

// ---- Scouts

void CityMenu::askToScout() const {
    the<SceneMain>().showQuestion(
        {.title = TEXT("偵查"),
         .text = TEXT("偵查該城需要花費{1}糧食，確定偵查嗎？(偵查只能獲取當前狀態,偵查後敵情可能有變)", scouting::food),
         .yes = map.whileShown([this, cid = cid] {
             const auto now = cityButtons(cid);  // the city may have become the player's own
             if (std::ranges::count(now, "btn_detect")) scout(cid);
         })});
}

void CityMenu::scout(int cid) const {
    const auto showReport = map.whileShown([cid](const Json&) {
        tell(Scouted{cid});
        the<SceneMain>().showDialog<DlgScoutInfo>(cid);
    });
    map.claim({"Map@detect", cid}, [showReport](const Json& reply) {
        the<Roads>().updateDetectInfo(from<ScoutRecord>(reply));
        addItem(Item::food, -scouting::food);
        showTextTip(TEXT("偵查成功,{1}小時之內均可查看該城池資訊", scouting::hours));
        showReport(reply);
    });
}
