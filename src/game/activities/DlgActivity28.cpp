#include "DlgActivity28.h"

#include <algorithm>

#include "core/Config.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/codex/DlgInfoGeneralList.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/generals.h"
#include "game/scene/goods.h"
#include "game/scene/unfold.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/prices.h"
#include "game/store/records/itemClass.h"
#include "game/store/records/tavern.h"
#include "game/store/recruits.h"

namespace {
TavernRecord& tavern() { return the<TavernRecord>(); }
TavernGroup& group() { return tavern().info; }

int generalAt(int place) {
    const auto* row = the<ConfigData>().data.cfg_activity_tavern.find(group().shown());
    return row && place <= int(row->gids.size()) ? row->gids[size_t(place - 1)] : 0;
}

template <class List>
auto at(const List& list, int place) {
    return place <= int(list.size()) ? list[size_t(place - 1)] : typename List::value_type();
}

struct Toast {
    int lover = 0, add = 0;  // the guest's favour, and by how much it has grown
    RewardRecord award;
    std::vector<int> equip;  // what the next one brings: its id, and how many
    RECORD(lover, add, award, equip)
};

void tellOf(const Toast& toast, int gid) {
    const std::map<int, Color> colours = {
        {2, palette("white")}, {4, palette("green")}, {6, {0, 222, 248}}, {10, {233, 129, 255}}};
    const auto colour = colours.find(toast.add);
    const auto words = TEXT("<1>您與{1}把酒言歡，<2>好感度+{2}", itemName(gid), toast.add);
    const auto runs =
        TEXT_RTE(words, colour == colours.end() ? TagColorList() : TagColorList{palette("white"), colour->second}, 23);
    the<Config>().LANGUAGE == "ja_jp" ? showRichtextTip2({runs}) : showRichtextTip({runs});
}
}  // namespace

void DlgActivity28::open(const Screen& view) {
    view.ask({"Award@getActivityTavern"}, [](const Json& reply) {
        tavern() = from<TavernRecord>(reply);
        if (tavern().end(now())) return the<SceneMain>().showDialogNow<DlgActivity28>();
        showTextTip(TEXT("活動已結束"));
        tell(TavernClosed{});
    });
}

void DlgActivity28::onCreate() {
    unfold(ui, "btn_help", "img_helpTip");
    constexpr float face = 190;  // the portrait is hidden if the cards leave it less room
    ui["img_drinker"].setVisible(ui["img_drinker"].position().x >= face);
    for (int place = 1; place <= TavernGroup::guests; ++place) {
        auto& added = ui["Panel_1"].add(loadItem("DlgActivityItem28.csb"));
        added.setName("guest" + std::to_string(place));
        added.setPosition({float(place - 1) * added.width(), 0});
        const Ui own(added);
        own.label("Text_cost").setText(std::to_string(prices::toast));
        own.on("img_generalpnl", [place] { the<SceneMain>().showDialog<DlgInfoGeneralList>(generalAt(place)); });
        own.on("btn_cost", [this, place] { drink(place); });
        own.on("btn_recruit", [this, place] { recruit(place); });
    }
}

void DlgActivity28::onShow() {
    ui["img_helpTip"].hide();
    ui["img_cover"].hide();
}

void DlgActivity28::onClose() {
    land();
    Dlg::onClose();
}

// The next group comes when this one's time is over; the server may still have to let it in.
void DlgActivity28::refresh() {
    ask({"Award@getActivityTavern"}, [](const Json& reply) { tavern() = from<TavernRecord>(reply); });
}

// ---- The guests

void DlgActivity28::draw() {
    if (!tavern().end(now())) {
        onClose();
        return void(tell(TavernClosed{}));
    }
    drawTime();
    for (int place = 1; place <= TavernGroup::guests; ++place) drawGuest(place);
}

void DlgActivity28::drawTime() {
    constexpr Color green{170, 216, 80};
    const bool isLast = group().gidID >= TavernGroup::last, isLeft = group().hasRecruited();
    auto& what = ui.label("Text_timeTip");
    what.setText(isLast ? TEXT("後酒館關閉") : isLeft ? TEXT("後武將到來") : TEXT("後武將離開酒館"));
    what.setTextColor(isLast ? palette("coral") : isLeft ? green : palette("amber"));
    countDown(ui.label("Text_time"), group().leaves(), [this] { refresh(); });
    UICommon::setUIsleftPos2({&ui["Text_time"], &what}, 6);
}

void DlgActivity28::drawGuest(int place) {
    const auto own = guest(place);
    const bool isComing = group().hasRecruited();
    const int favour = isComing ? 0 : std::min(at(group().lover, place), TavernGroup::most);
    const bool isWon = favour >= TavernGroup::most;
    drawGeneral(Ui(own["img_generalpnl"]), {.gid = generalAt(place), .level = 1});
    own.bar("Bar_num").setPercent(float(favour));
    own.label("Text_84").setText(std::to_string(favour));

    const auto next = at(group().equip, place);
    drawItem(own["img_item"], next.itemid, next.amount == 1 ? 0 : next.amount);
    own["pnl_item"].setVisible(!isComing && !isWon);
    for (const auto* name : {"btn_cost", "img_cost", "Text_cost"}) own[name].setVisible(!isWon);
    own.button("btn_cost").setEnabled(!isComing);
    own["btn_recruit"].setVisible(isWon);
    own["img_disTouch"].setVisible(isComing);
}

// ---- A toast

// Another group may sit there by the time that the player agrees.
void DlgActivity28::drink(int place) {
    const auto drinkTo = [this, place, gid = generalAt(place)] {
        if (generalAt(place) != gid) return;
        const auto take = [this, place, gid](const Json& reply) {
            const auto toast = from<Toast>(reply);
            this->take({toast.award, {.itemid = Item::money, .amount = -prices::toast}});
            tellOf(toast, gid);
            if (generalAt(place) != gid) return;
            group().lover.resize(TavernGroup::guests);
            group().equip.resize(TavernGroup::guests);
            group().lover[size_t(place) - 1] = toast.lover;
            group().equip[size_t(place) - 1] = {at(toast.equip, 1), at(toast.equip, 2)};
        };
        claim({"Award@activityTavernToast", place},
              {.counted = take, .shown = [this, place](const Json& reply) { fly(place, from<Toast>(reply).award); }});
    };
    the<SceneMain>().showQuestion(
        {.title = TEXT("敬酒"), .text = TEXT("確定消耗{1}元寶敬酒一次？", prices::toast), .yes = whileShown(drinkTo)});
}

// The present counts at once, but the player is told when it seems to arrive. One that is still flying arrives now.
void DlgActivity28::take(const Rewards& rewards) {
    land();
    toBeTold = inWords(takeOver(rewards));
    if (!view || !view->onStage()) land();
}

// Flies down to the bag's button on the screen behind.
void DlgActivity28::fly(int place, const RewardRecord& won) {
    constexpr float pace = 830, rest = .25f;
    const auto& cell = guest(place)["img_item"];
    const Vec start = view->fromScene(cell.toScene(cell.size().middle())), end{.99f * view->width() - 56, 35};
    const auto flying = cloneOf(cell);
    drawItem(*flying, won.itemid, won.amount == 1 ? 0 : won.amount);
    flying->setAnchor({.5f, .5f});
    flying->setPosition(start);
    view->add(flying, 100);
    present = flying;
    ui["img_cover"].show();
    const float seconds = std::hypot(end.x - start.x, end.y - start.y) / pace;
    flying->run(act::sequence(act::together(act::moveTo(seconds, end), act::scaleTo(seconds, .3f)), act::delay(rest),
                              act::call([this] { land(); })));
}

void DlgActivity28::land() {
    if (const auto landed = std::exchange(present, nullptr)) landed->remove();
    if (view) ui["img_cover"].hide();
    if (!toBeTold.empty()) showRichtextTip(std::exchange(toBeTold, {}));
}

// ---- Recruiting

// After a recruit the other guests leave, and after the last group the tavern closes.
void DlgActivity28::recruit(int place) {
    if (group().hasRecruited()) return showTextTip(TEXT("本次最多招募一個武將，請等待下一組武將"));
    const auto invite = [this, place, gid = generalAt(place)] {
        if (generalAt(place) != gid) return;
        claim({"Award@activityTavernBuy", place}, [place, gid](const Json& card) {
            if (generalAt(place) == gid) {
                group().gids.resize(TavernGroup::guests);
                ++group().gids[size_t(place) - 1];
            }
            addItemArry(takeRecruits({.generals = {from<RecruitCard>(card)}}));
            if (!tavern().end(now())) tell(TavernClosed{});
        });
    };
    the<SceneMain>().showQuestion({.title = TEXT("招募"),
                                   .text = TEXT("您確定要招募該武將嗎，招募成功後剩餘兩位武將會離開酒館。"),
                                   .yes = whileShown(invite)});
}
