#include "BagChests.h"

#include "core/Scheduler.h"
#include "core/listeners.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "drawChest.h"
#include "engine/guard.h"
#include "flyToBag.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/scene/moveCards.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/chests.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/chests.h"
#include "game/store/news.h"

namespace {
constexpr Vec places[] = {{254, 413}, {538, 413}, {254, 214}, {538, 214}};

VictoryChestRecord chestIn(int slot) {
    const auto& all = the<Bag>().chestData;
    return slot >= 0 && slot < std::ssize(all) ? all[size_t(slot)] : VictoryChestRecord();
}

const CfgVictorybox& kindOf(const VictoryChestRecord& chest) {
    static const CfgVictorybox unknown;
    const auto* kind = the<ConfigData>().data.cfg_victorybox.find(chest.boxId);
    return kind ? *kind : unknown;
}

// Each minute that has begun counts.
std::string daysAndHours(int64_t seconds) {
    constexpr int64_t hour = 60, day = 24 * hour;
    const int64_t minutes = (seconds + 59) / 60;
    return TEXT("{1}天{2}時{3}分", minutes / day, minutes % day / hour, minutes % hour);
}

RteList contentsOf(const CfgVictorybox& kind, Color ink) {
    constexpr Color green = palette("leaf");
    constexpr float size = 22;
    RteList text = {{TEXT("必有：\n"), size, green}};
    for (const auto& award : kind.awards)
        text.push_back({TEXT("{1}x{2}\n", itemName(award.itemid), award.amount), size, ink});
    if (kind.rateAwards.size() < 2) return text;
    const auto &piece = kind.rateAwards[0], &general = kind.rateAwards[1];
    for (auto& run : TEXT_RTE(TEXT("<1>{1}%概率獲得：\n<2>{2}<1> 或 <2>{3}", (piece.rate + general.rate) / 100.,
                                   itemName(piece.itemid), itemName(general.itemid)),
                              {green, ink}, size))
        text.push_back(run);
    return text;
}

// The server goes by their places. If it has discarded this one already, without an answer, the next one stands there.
void discard(const Screen& bag, int64_t id) {
    bag.ask({"Victorybox@getVictorybox"}, [&bag, id](const Json& both) {
        takeChests(both);
        const auto& all = the<Bag>().chestData;
        const auto chest = std::ranges::find(all, id, &VictoryChestRecord::id);
        if (chest == all.end()) return;
        bag.claim({"Victorybox@removeVictorybox", chest - all.begin() + 1}, [](const Json& reply) {
            takeChests(reply);
            showTextTip(TEXT("您丟棄了一個寶箱，減少計時中的寶箱倒計時2小時"));
        });
    });
}
}  // namespace

void BagChests::create() {
    movable = moveCards({
        .at = [](int slot) { return fit<int>(chestIn(slot).id); },
        .swap = [this](int from, int to) { return swap(from, to); },
        .reach = 60,
    });
    const auto pattern = loadItem("DlgBagChestItem.csb");
    for (size_t slot = 0; slot < slots.size(); ++slot) {
        slots[slot] = cloneOf(*pattern);
        slots[slot]->setPosition(places[slot]);
        ui["pnl_chest"].add(slots[slot]);
        addClickEventListener(*slots[slot], [this, slot] { choose(int(slot)); });
    }
    bag.on("btn_throw", [this] { askToDiscard(); });
    scheduleNode(
        ui["pnl_time"], [this] { eachSecond(); }, 1);
}

void BagChests::open() {
    chosen = 0;
    if (hasChests()) bag.ask({"Victorybox@getVictorybox"}, takeChests);  // one may have begun to count down
}

void BagChests::draw() { choose(chosen); }

void BagChests::choose(int slot) {
    chosen = slot;
    for (int each = 0; each < int(slots.size()); ++each) drawSlot(each);
    drawChosen();
}

void BagChests::drawSlot(int slot) {
    constexpr int firstNumber = 305;
    auto& widget = *slots[size_t(slot)];
    const Ui cell(widget);
    const auto chest = chestIn(slot);
    drawChest(cell, chest);
    cell["img_number"].setVisible(!chest.id);
    cell.image("img_number").setPicture(iconPicture(firstNumber + slot));
    cell["img_frame"].setVisible(slot != chosen);
    cell["img_select"].setVisible(slot == chosen);
    movable(widget, slot);
}

// ---- The chosen one

void BagChests::drawChosen() {
    clearOffers();
    const auto chest = chestIn(chosen);
    auto& icon = ui["img_icon"];
    drawItem(icon, 0);
    if (!chest.id) {
        Ui(icon).image("img_goods").setPicture("resources/icons/icon_302.png");
        return describe(TEXT("空箱格"), "", {{TEXT("統一或累計擊敗2人\n可在箱格中獲得一個寶箱"), 22, cream}});
    }
    const auto& kind = kindOf(chest);
    Ui(icon).image("img_goods").setPicture(chestPicture(chest.boxId));
    describe(kind.name, "", contentsOf(kind, cream));
    offerUse({"100", "100_1", "100_2"}, 113);
    ui["btn_throw"].show();
    ui["pnl_time"].show();
    drawTime();
}

void BagChests::drawTime() {
    const auto chest = chestIn(chosen);
    if (!chest.id || !ui["pnl_chest"].visible()) return;
    const auto left = secondsLeft(chest), all = int64_t(86'400) * kindOf(chest).openDay;
    const Ui time(ui["pnl_time"]);
    time.label("Text_time")
        .setText(chest.sts ? TEXT("開啟倒計時：{1}", daysAndHours(left)) : TEXT("開啟需花費:{1}", daysAndHours(left)));
    time.bar("bar_time").setPercent(all ? 100.f * float(all - left) / float(all) : 100);
    ui.button("btn_use").setEnabled(!left);
    ui.button("btn_throw").setEnabled(left);
}

// Once a chest is ready, the server lets the next one begin.
void BagChests::eachSecond() {
    if (!ui["pnl_chest"].visible()) return;
    const auto chest = chestIn(chosen);
    const auto before = std::exchange(counting, secondsLeft(chest) ? chest.id : 0);
    if (before && before == chest.id && !counting) {
        drawSlot(chosen);
        bag.ask({"Victorybox@getVictorybox"}, takeChests);
    }
    drawTime();
}

// ---- What can be done with them

void BagChests::use() {
    if (chosen != 0) return showTextTip(TEXT("請先開第一個箱子"));
    const auto counted = [](const Json& reply) {
        takeOver(from<Rewards>(reply.at(1)));
        takeChests(reply.at(0));
    };
    const auto shown = [this, chest = chestIn(0)](const Json& reply) { opened(chest, from<Rewards>(reply.at(1))); };
    bag.claim({"Victorybox@openBox", 1}, {.counted = counted, .shown = shown});
}

// Many stand two by two.
void BagChests::opened(const VictoryChestRecord& chest, const Rewards& contents) {
    constexpr size_t single = 4;
    const size_t across = contents.size() > single ? 2 : 1;
    RteList text;
    for (size_t i = 0; i < contents.size(); ++i) {
        const auto& [itemid, amount] = std::pair(contents[i].itemid, contents[i].amount);
        if (i) text.push_back({i % across ? "    " : "\n", 24});
        text.push_back(
            {i ? TEXT("  {1}x{2}", itemName(itemid), amount) : TEXT("恭喜你獲得:{1}x{2}", itemName(itemid), amount),
             24});
    }
    the<SceneMain>().showQuestion({.title = kindOf(chest).name,
                                   .rich = text,
                                   .yes = bag.whileShown([this, contents] { fly(contents); }),
                                   .onlyYes = true});
}

void BagChests::fly(const Rewards& contents) {
    const auto& first = *slots[0];
    constexpr float opening = 1.7f;  // the next chest comes into the slot after it
    Ui(*slots[0])["img_chest"].run(act::sequence(act::hide(), act::delay(opening), act::show()));
    flyToBag(bag, first.toScene(first.size().middle()), contents);
}

void BagChests::askToDiscard() const {
    const auto question = TEXT_RTE(TEXT("<1>確定放棄這個箱子嗎?"), {palette("linen")}, 26);
    the<SceneMain>().showQuestion(
        {.title = TEXT("提示"), .rich = question, .yes = [&bag = bag, id = chestIn(chosen).id] { discard(bag, id); }});
}

// Moves the chest at once, and back if the server refuses.
bool BagChests::swap(int from, int to) {
    const auto moved = chestIn(from), other = chestIn(to);
    if (to == CardMoves::nowhere) return false;
    if (!other.id) return showTextTip(TEXT("無法與空箱格交換")), false;
    if (!secondsLeft(moved) || !secondsLeft(other)) return showTextTip(TEXT("無法與可開啟的箱子交換")), false;

    const auto exchange = [](int64_t one, int64_t two) {
        auto& all = the<Bag>().chestData;
        const auto first = std::ranges::find(all, one, &VictoryChestRecord::id);
        const auto second = std::ranges::find(all, two, &VictoryChestRecord::id);
        if (first == all.end() || second == all.end()) return;
        std::swap(*first, *second);
        std::swap(first->pos, second->pos);
    };
    exchange(moved.id, other.id);
    choose(to);
    const auto takeBack = [=] {
        exchange(moved.id, other.id);
        tell(ChestsChanged{});
    };
    bag.claim({"Victorybox@changePos", from + 1, to + 1}, {.counted = takeSlots, .refused = takeBack, .wish = turn()});
    return true;
}
