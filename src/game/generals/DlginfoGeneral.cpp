#include "DlginfoGeneral.h"

#include <algorithm>

#include "attributeSheet.h"
#include "core/pictures.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/generals.h"
#include "game/scene/tabs.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "skillPage.h"
#include "starReset.h"

namespace {
const std::vector<Tab> tabs = {{"btn_info", "pnl_info", 1410, 1411},
                               {"btn_skill", "pnl_skillTip", 1172, 1173},
                               {"btn_corps", "pnl_corpsTip", 1132, 1133},
                               {"btn_arm", "pnl_armTip", 1279, 1280}};
}  // namespace

void DlginfoGeneral::onCreate() {
    for (const auto& tab : tabs)
        on(tab.button, [this, &tab] {
            chooseTab(ui, tabs, tab.button);
            if (tab.button == "btn_arm") tell(StepDone{});
        });
    on("img_GeneralBack", [this] { turnCard(true); });
    on("img_attrPnl", [this] { turnCard(false); });
    on("scv_attr", [this] { turnCard(false); });
    on("btn_left", [this] { walk(-1); });
    on("btn_right", [this] { walk(1); });
    on("btn_hide", [this] { hideGeneral(); });
    on("btn_hidetip", [this] {
        the<SceneMain>().showDialog<DlgItemTip>(ui["btn_hidetip"], TEXT("雪藏武將"),
                                                TEXT("雪藏的武將不再出現在默認隊列和城池的武將列表中，隨時可以取消。"));
    });
    on("btn_reset", [this] { resetStars(*this, general()); });
    info.create();
    corps.create();
    arms.create();
}

void DlginfoGeneral::onShow(int shown, Act next, Roster all) {
    closed = std::move(next);
    roster = std::move(all);
    others.clear();
    chooseTab(ui, tabs, "btn_info");
    turnTo(shown);
}

const GeneralRecord& DlginfoGeneral::general() const {
    static const GeneralRecord nobody;
    const auto* found = the<Generals>().generalsInfo.find(gid);
    return found ? *found : nobody;
}

const CfgGeneral& DlginfoGeneral::kind() const {
    static const CfgGeneral unknown;
    const auto* found = the<ConfigData>().data.cfg_general.find(gid);
    return found ? *found : unknown;
}

void DlginfoGeneral::show(int shown) {
    turnTo(shown);
    draw();
}

void DlginfoGeneral::turnTo(int shown) {
    gid = shown;
    for (const auto* side : {"img_GeneralBack", "img_attrPnl"}) {
        ui[side].stopActions();
        ui[side].setScale(1);
    }
    ui["img_GeneralBack"].show();
    ui["img_attrPnl"].hide();
    for (const auto* list : {"scv_attr", "scv_arm", "scv_combo"}) ui.scroll(list).jumpToTop();
}

void DlginfoGeneral::draw() {
    drawCard();
    drawArrows();
    drawSheet(ui, general());
    drawSkills(ui, kind());
    info.draw();
    corps.draw();
    arms.draw();
}

void DlginfoGeneral::drawCard() {
    drawGeneral(Ui(ui["pnl_card"]), general());
    setButtonPicture(ui.button("btn_hide"), general().hide ? 1380 : 1378);
    const bool resets = canResetStars(general());  // otherwise the other buttons move into its place
    ui["btn_reset"].setVisible(resets);
    ui["btn_hide"].setX(resets ? 98 : 166);
    ui["btn_hidetip"].setX(resets ? 190 : 256);
}

// A general who leaves the list while his card is open keeps his place until it closes.
void DlginfoGeneral::callRoster() {
    if (inCity()) return;
    const auto place = std::ranges::find(others, gid) - others.begin();
    others = roster();
    if (!std::ranges::count(others, gid)) others.insert(others.begin() + std::min(place, std::ssize(others)), gid);
}

void DlginfoGeneral::drawArrows() {
    callRoster();
    const auto place = std::ranges::find(others, gid) - others.begin(), all = std::ssize(others);
    const bool listed = place < all;
    ui["btn_left"].setVisible(listed && place > 0);
    ui["btn_right"].setVisible(listed && place + 1 < all);
    ui.label("Text_place").setText(listed ? std::to_string(place + 1) + " / " + std::to_string(all) : "");
}

void DlginfoGeneral::walk(int step) {
    const auto place = std::ranges::find(others, gid) - others.begin() + step;
    if (place >= 0 && place < std::ssize(others)) show(others[size_t(place)]);
}

void DlginfoGeneral::turnCard(bool toSheet) {
    constexpr float half = .1f;
    auto &front = ui["img_GeneralBack"], &sheet = ui["img_attrPnl"];
    auto &seen = toSheet ? front : sheet, &next = toSheet ? sheet : front;
    for (auto* side : {&front, &sheet}) side->stopActions();
    seen.run(act::sequence(act::scaleTo(half, {0, 1}), act::hide(), act::scaleTo(0, 1)));
    next.setScale({0, 1});
    next.run(act::sequence(act::delay(half), act::show(), act::scaleTo(half, 1)));
}

// Puts the general on the bench, where his lieutenants follow him, or takes him back.
void DlginfoGeneral::hideGeneral() {
    const auto change = [this, gid = gid, hidden = general().hide] {
        if (the<Generals>().generalsInfo.find(gid)->hide != hidden) return;  // it has happened since he was asked
        claim({"General@hide", gid}, [gid](const Json& hidden) {
            the<Generals>().updateGenerals({{"uid", the<RoleState>().uinfo.uid}, {"gid", gid}, {"hide", hidden}});
        });
    };
    if (general().hide) return change();
    the<SceneMain>().showQuestion(
        {.title = TEXT("雪藏武將"), .text = TEXT("確定將該武將移出默認武將列表嗎？"), .yes = change});
}
