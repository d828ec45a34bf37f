#include "DlgGeneralAwaken.h"

#include <algorithm>

#include "DlgGeneralAwakenSet.h"
#include "core/BtnClickActions.h"
#include "core/Musicplay.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "engine/Armature.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/awakening.h"
#include "game/store/records/itemClass.h"
#include "game/store/rewards.h"

namespace {
constexpr int stars = 7;

// The pictures of a map's tab and of its stars, by number, and its sky.
struct StarMap {
    const char* tab;
    int chosenTab, otherTab, star, lastStar;
    const char* sky;
};
constexpr StarMap maps[] = {{"btn_YongWu", 1289, 1290, 1299, 1300, "resources/bg/bg_1033.jpg"},
                            {"btn_TongYu", 1291, 1292, 1301, 1302, "resources/bg/bg_1034.jpg"},
                            {"btn_ZhiMo", 1293, 1294, 1303, 1304, "resources/bg/bg_1035.jpg"},
                            {"btn_WeiWang", 1295, 1296, 1305, 1306, "resources/bg/bg_1036.jpg"}};

// Where the drawings have their stars, in the order in which they are lit.
constexpr Vec places[][stars] = {
    {{900, 240}, {792, 130}, {770, 294}, {612, 378}, {500, 180}, {332, 248}, {318, 404}},
    {{862, 490}, {716, 364}, {752, 108}, {500, 350}, {386, 100}, {206, 124}, {290, 450}},
    {{922, 288}, {790, 154}, {650, 168}, {540, 232}, {612, 450}, {400, 540}, {300, 424}},
    {{806, 194}, {690, 360}, {600, 500}, {420, 450}, {520, 300}, {306, 90}, {194, 388}},
};

std::string buttonOf(int star) { return "btn_a" + std::to_string(star); }
}  // namespace

void DlgGeneralAwaken::onCreate() {
    for (int map = 1; map <= int(std::size(maps)); ++map)
        on(maps[map - 1].tab, [this, map] {
            turnTo(map);
            draw();
        });
    for (int star = 1; star <= stars; ++star)
        on(buttonOf(star), [this, star] {
            chosen = star;
            draw();
        });
    on("btn_activate", [this] { light(); });
    on("btn_set_awaken", [this] { the<SceneMain>().showDialog<DlgGeneralAwakenSet>(gid); });
    on("btn_tip", [] { the<SceneMain>().showDialog<DlgHelp>("GeneralAwaken"); });
}

void DlgGeneralAwaken::onShow(int wanted) {
    constexpr int first = 3;
    gid = wanted;
    turnTo(first);
}

const GeneralRecord& DlgGeneralAwaken::general() const {
    static const GeneralRecord nobody;
    const auto* owned = the<Generals>().generalsInfo.find(gid);
    return owned ? *owned : nobody;
}

int DlgGeneralAwaken::lit() const { return litNodes(general())[size_t(shown - 1)]; }

void DlgGeneralAwaken::turnTo(int map) {
    shown = map;
    chosen = std::min(lit() + 1, stars);
}

void DlgGeneralAwaken::draw() {
    drawMap();
    drawChosen();
    ui.label("lb_soul").setText(std::to_string(the<Bag>().getItemById(Item::soul).amount));
    ui["btn_set_awaken"].setVisible(completeMaps(general()) == std::size(maps));
}

void DlgGeneralAwaken::drawMap() {
    const auto& drawn = maps[shown - 1];
    for (const auto& map : maps) setButtonPicture(ui.button(map.tab), &map == &drawn ? map.chosenTab : map.otherTab);
    ui.image("img_map").setPicture(drawn.sky);
    for (int star = 1; star <= stars; ++star) {
        auto& button = ui.button(buttonOf(star));
        const int picture = star == stars ? drawn.lastStar : drawn.star;
        const auto dark = buttonPicture(picture, "_2");
        button.setPosition(places[shown - 1][star - 1]);
        star <= lit() ? setButtonPicture(button, picture) : button.setPictures(dark, dark);
    }
}

void DlgGeneralAwaken::drawChosen() {
    const bool isLit = chosen <= lit();
    ui["img_next"].setPosition(places[shown - 1][chosen - 1]);
    ui["img_next"].setScale(chosen == stars ? 1.35f : 1);
    ui["btn_activate"].setVisible(!isLit);
    ui.button("btn_activate").setEnabled(chosen == lit() + 1);
    const auto gift = giftOf(chosen);
    ui.label("lb_attr").setText(isLit && !gift.empty() ? TEXT("{1}(已啟動)", gift) : gift);
}

std::string DlgGeneralAwaken::giftOf(int star) const {
    const auto& tables = the<ConfigData>().data;
    // One that is still dark tells what lighting it would bring.
    if (star == stars) return skillAt(completeMaps(general()) + (lit() < stars));
    const auto* row = tables.cfg_awaken_attribute.find(shown * 10'000 + star);
    return row ? ComboAttr({.type = row->type, .add = row->value}) : "";
}

std::string DlgGeneralAwaken::skillAt(int level) const {
    const auto& tables = the<ConfigData>().data;
    const auto* kind = tables.cfg_general.find(gid);
    const auto* skill = kind ? tables.cfg_awaken_skill.find(kind->awakenId) : nullptr;
    return skill ? TEXT(skill->des, rateOf(*skill, level)) : "";
}

void DlgGeneralAwaken::light() {
    const auto pay = [this, map = shown, star = chosen] {
        if (litNodes(general())[size_t(map - 1)] + 1 != star) return;  // somebody has lit it since
        const auto takeOver = [](const Json& reply) {
            if (!reply.is_array() || reply.size() < 2) return;
            the<Generals>().updateGenerals(reply[0]);
            the<Bag>().updateItem(reply[1]);
            tell(BelongingsChanged{});
        };
        claim({"General@awaken", gid, map},
              {.counted = takeOver, .shown = [=, this](const Json&) { showLit(map, star); }});
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("武將覺醒"), .text = TEXT("確定消耗1000武魂覺醒武將技能？"), .yes = whileShown(pay)});
}

void DlgGeneralAwaken::showLit(int map, int star) {
    the<Musicplay>().playEffect("upStar");
    turnTo(map);
    draw();
    UICommon::addEffectFile("replace_camp");
    auto& burst = ui["pnl_map"].add(make<Armature>("replace_camp"));
    burst.setPosition(places[map - 1][star - 1]);
    BtnClickActions::endAnimationCall(burst);
    burst.play("Animation1", Loop::once);
}
