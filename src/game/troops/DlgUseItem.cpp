#include "DlgUseItem.h"

#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/wishes.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "game/store/reserves.h"

namespace {
bool isShortage(const Haste& haste) {
    return haste.tactic == ConfigTactics::CYGG || haste.tactic == ConfigTactics::WGFD;
}

// What the server doesn't tell by itself.
void takeOver(const Haste& haste, const Json& answer) {
    if (haste.tactic == ConfigTactics::CYGG) receive(from<Rewards>(answer));
    if (haste.tactic == ConfigTactics::ZBMM) the<Bag>().updateItemUseById(tactics::conscription, 1);
}
}  // namespace

void DlgUseItem::onCreate() {
    on("btn_idea", [this] {
        useCards();
        tell(StepDone{});
    });
    on("btn_yuanbao", [this] { pay(Payment::gold); });
    scheduleNode(
        *view, [this] { draw(); }, 1);
}

void DlgUseItem::onShow(const Haste& wanted, Answered whenDone) {
    haste = wanted;
    done = std::move(whenDone);
    paying = false;
}

const CfgTactics& DlgUseItem::tactic() const { return *the<ConfigData>().data.cfg_tactics.find(haste.tactic); }

int64_t DlgUseItem::held() const {
    const auto& role = the<RoleState>().uinfo;
    return haste.tactic == ConfigTactics::CYGG ? role.coin : role.food;
}

bool DlgUseItem::isOver() const {
    if (haste.tactic != ConfigTactics::XJJS && !isHeld(int(haste.id))) return true;
    return haste.amount() <= (isShortage(haste) ? held() : 0);
}

int DlgUseItem::cardsNeeded() const {
    if (!isShortage(haste)) return 1;
    return fit<int>(std::max<int64_t>(1, (haste.amount() - held() + tactics::inACard - 1) / tactics::inACard));
}

int64_t DlgUseItem::goldNeeded() const {
    return int64_t(the<ConfigData>().data.cfg_item.find(tactic().item)->value) * cardsNeeded();
}

void DlgUseItem::draw() {
    if (paying) return;  // what is paid for may come before the answer
    if (isOver()) return onClose();
    const auto owned = the<Bag>().getItemById(tactic().item).amount;
    const std::string look = owned >= cardsNeeded() ? "resources/btns/btn_076" : "resources/btns/btn_077";
    ui.label("lb_name").setText(tactic().name);
    drawQuestion();
    drawItem(ui["img_card"], tactic().item);
    ui.label("lb_left_item").setText(TEXT("剩餘:{1}個", owned));
    ui.button("btn_idea").setPictures(look + "_1.png", look + "_2.png");
    drawItem(ui["img_gold"], Item::money);
    ui.label("lb_yuanbao").setText(TEXT("{1}元寶", goldNeeded()));
}

void DlgUseItem::drawQuestion() {
    const bool isShort = isShortage(haste);
    ui["lb_title"].setVisible(!isShort);
    ui["pnl_text"].removeChildren();
    if (!isShort) {
        auto question = tactic().alert;
        const std::string times = "%d";
        if (const auto at = question.find(times); at != question.npos)
            question.replace(at, times.size(), std::to_string(conscriptionsToday().left));
        return ui.label("lb_title").setText(question);
    }
    const auto needed = haste.amount(), missing = needed - held();
    const auto text = haste.tactic == ConfigTactics::CYGG
                          ? TEXT(
                                "<1>銅錢不足，本次補兵消耗{1}銅錢，您目前銅錢數量為{2}，尚缺少{3}。\n"
                                "<1>補兵需要消耗<2> {4}<1>個財源滾滾。",
                                needed, held(), missing, cardsNeeded())
                          : TEXT(
                                "<1>糧草不足，本次出征消耗{1}糧草，您目前糧草數量為{2}，尚缺少{3}。\n"
                                "<1>出征需要消耗<2>{4}<1>個五穀豐登。",
                                needed, held(), missing, cardsNeeded());
    UICommon::createRichTextCenter(ui["pnl_text"], TEXT_RTE(text, {palette("bronze"), palette("lime")}));
}

// A player who is short of cards is led to the workshop, and back here afterwards.
void DlgUseItem::useCards() {
    if (the<Bag>().getItemById(tactic().item).amount >= cardsNeeded()) return pay(Payment::card);
    tell(MakeCards{*this});
}

void DlgUseItem::pay(Payment payment) {
    if (paying) return;
    if (isOver()) return onClose();
    paying = true;
    const bool inGold = payment == Payment::gold;
    const int currency = inGold ? Item::money : tactic().item;
    const auto price = inGold ? goldNeeded() : cardsNeeded();
    const auto close = whileShown([this] { onClose(); });
    const auto counted = [=, haste = haste, done = done](const Json& answer) {
        the<Musicplay>().playEffect("useIdea");
        takeOver(haste, answer);
        addItem(currency, -price);
        close();  // first, since what follows may open it again
        if (done) done(answer);
    };
    const auto shown = [this](const Json&) { onClose(); };  // if it was opened anew, and waits for the same answer
    claim(callFor(payment), {.counted = counted, .shown = shown, .refused = [this] { paying = false; }});
}

Json DlgUseItem::callFor(Payment payment) const {
    const int mode = int(payment);
    switch (haste.tactic) {
        case ConfigTactics::CYGG:
            return {"Role@addCoin", mode, cardsNeeded()};
        case ConfigTactics::WGFD:
            return {"Role@addFood", mode, cardsNeeded()};
        case ConfigTactics::ZBMM:
            return {"City@addReserve", haste.id, mode};
        case ConfigTactics::XJJS:
            return {"Map@subTeamTime", haste.id, mode};
        case ConfigTactics::NGQJ:
            return {"City@completeResource", haste.id, mode};
        default:
            return {"City@completeCity", haste.id, mode};
    }
}
