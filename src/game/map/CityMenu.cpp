#include "CityMenu.h"

#include <algorithm>

#include "City.h"
#include "DlgScoutInfo.h"
#include "cityButtons.h"
#include "core/Config.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/scene/toCome.h"
#include "game/scene/wishes.h"
#include "game/store/ConfigColor.h"
#include "game/store/ConfigData.h"
#include "game/store/UserData.h"
#include "game/store/formulas/scouting.h"
#include "game/store/news.h"
#include "game/troops/DlgTroops.h"
#include "tables/CityType.h"

namespace {
constexpr const char* all[] = {"btn_intocity",     "btn_attack",  "btn_detect",
                               "btn_intelligence", "btn_affairs", "btn_set_defences"};
constexpr int linesShown = 6;

// Clockwise round the city, from its upper left.
constexpr Vec places[] = {{-84, 112}, {20, 128}, {124, 76}, {142, -28}, {104, -130}, {10, -184}, {-94, -146}};

// Near the right edge they stand on the other side.
float sideOf(Vec city) { return city.x > the<Config>().GAME_SCREEN_SIZE.width - 330 ? -1 : 1; }

// The first one from where all have room on the screen.
size_t firstPlace(float height) {
    if (height > 555) return 3;
    if (height > 500) return 2;
    return height < 200 ? 0 : 1;
}
}  // namespace

void CityMenu::create() {
    cid = 0;
    map.on("btn_intocity", [this] {
        const int entered = cid;
        close();
        tell(EnterCity{entered});
        the<UserData>().guideNextStep();
    });
    map.on("btn_attack", [this] {
        the<SceneMain>().showDialog<DlgTroops>(cid);
        the<UserData>().guideNextStep();
    });
    map.on("btn_detect", [this] { askToScout(); });
    map.on("btn_intelligence", [this] { the<SceneMain>().showDialog<DlgScoutInfo>(cid); });
    map.on("btn_affairs", toCome);
    map.on("btn_set_defences", toCome);
}

void CityMenu::open(const City& city, Vec point) {
    cid = city.config_city.cid;
    at = point;
    map.ui.get<Node>("node_menu").setPosition(at);
    map.ui.get<Node>("node_menu").show();
    for (const auto* button : all) map.ui[button].hide();
    draw(city);
}

void CityMenu::close() { map.ui.get<Node>("node_menu").hide(); }

void CityMenu::draw(const City& city) {
    const bool small = city.config_city.type == CityType::township;
    map.ui.label("Text_levelTip")
        .setText(TEXT("{1}級{2}", city.city_info().level, small ? TEXT("鄉鎮") : TEXT("城池")));
    arrange(cityButtons(cid));
    drawGenerals(city);
}

// They fan out towards the middle of the screen.
void CityMenu::arrange(const std::vector<std::string>& buttons) {
    constexpr float step = .08f;
    for (const auto* name : all) {
        auto& button = map.ui[name];
        const auto found = std::ranges::find(buttons, name);
        if (found == buttons.end()) {
            button.hide();
            continue;
        }
        if (button.visible()) continue;
        const auto number = size_t(found - buttons.begin());
        const Vec place = places[firstPlace(at.y) + number];
        button.show();
        button.stopActions();
        button.setPosition({});
        button.setScale(.6f);
        button.setOpacity(0);
        button.run(act::sequence(act::delay(step / 2 * float(number)),
                                 act::together(act::fadeIn(step), act::scaleTo(step, 1),
                                               act::moveTo(step, {place.x * sideOf(at), place.y}))));
    }
}

void CityMenu::drawGenerals(const City& city) {
    const auto generals = city.generals();
    map.ui["pnl_info"].setVisible(!generals.empty());
    for (int i = 0; i < linesShown; ++i) {
        auto &name = map.ui.label("lbl_general_" + std::to_string(i + 1)),
             &soldiers = map.ui.label("lbl_generalNum_" + std::to_string(i + 1));
        const auto* general = size_t(i) < generals.size() ? generals[size_t(i)] : nullptr;
        const auto* row = general ? the<ConfigData>().data.cfg_general.find(general->gid) : nullptr;
        name.setText(row ? row->name : "");
        soldiers.setText(row ? std::to_string(general->armynum) : "");
        if (row) name.setTextColor(ConfigColor::ofGeneral(row->quality));
    }

    // On the side where the buttons aren't, or behind them if something else on the screen would lie over it.
    constexpr float beside = 205, behind = 295, leftColumn = 250, half = 95;
    const float side = sideOf(at), free = side < 0 ? the<Config>().GAME_SCREEN_SIZE.width - at.x : at.x - leftColumn;
    const float away = free > beside + half ? -beside : behind;
    map.ui["pnl_info"].setPosition({away * side, std::clamp(0.f, 240 - at.y, 515 - at.y)});
}

// ---- Scouts

void CityMenu::askToScout() const {
    the<SceneMain>().showQuestion(
        {.title = TEXT("偵查"),
         .text = TEXT("偵查該城需要花費{1}糧食，確定偵查嗎？(偵查只能獲取當前狀態,偵查後敵情可能有變)", scouting::food),
         .yes = map.whileShown([this, cid = cid] { scout(cid); })});
}

void CityMenu::scout(int cid) const {
    const auto showReport = map.whileShown([cid](const Json&) {
        tell(Scouted{cid});
        the<SceneMain>().showDialog<DlgScoutInfo>(cid);
    });
    map.claim({"Map@detect", cid}, [showReport](const Json& reply) {
        the<UserData>().updateDetectInfo(from<ScoutRecord>(reply));
        addItem(Item::food, -scouting::food);
        showTextTip(TEXT("偵查成功,{1}小時之內均可查看該城池資訊", scouting::hours));
        showReport(reply);
    });
}
