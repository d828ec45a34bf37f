#include "DlgUseMSHC.h"

#include <cmath>

#include "DlgHurtArmyDes.h"
#include "core/now.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/unfold.h"
#include "game/scene/wishes.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigData.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr int cardId = 100 + ConfigTactics::MSHC;

// The gold in place of a card, by the time that a card takes to make.
int64_t price() {
    const auto* tactic = the<ConfigData>().data.cfg_tactics.find(ConfigTactics::MSHC);
    return tactic ? tactics::goldFor(tactic->time) : 0;
}
}  // namespace

void DlgUseMSHC::open(int cid) {
    if (garrisonIn(cid).hurtArmy.whole() > 0)
        the<SceneMain>().showDialogNow<DlgUseMSHC>(cid);
    else
        the<SceneMain>().showDialog<DlgHurtArmyDes>();
}

void DlgUseMSHC::onCreate() {
    on("btn_idea", [this] { useCard(); });
    on("btn_yuanbao", [this] { heal(Payment::gold); });
    unfold(ui, "btn_help", "img_tip");
}

void DlgUseMSHC::onShow(int shown) {
    cid = shown;
    if (auto garrison = garrisonIn(cid); !garrison.refreshTs) {
        garrison.refreshTs = now();
        the<Cities>().updateGarrison(garrison);
    }
    ui["img_tip"].hide();
}

void DlgUseMSHC::draw() {
    if (!isHeld(cid) || garrisonIn(cid).hurtArmy <= Headcount()) return onClose();
    drawWounded();
    drawCards();
    ui.label("Text_hurt_des").setText(rulesOfWounds());
}

void DlgUseMSHC::drawWounded() {
    constexpr int hour = 3600;
    const auto garrison = garrisonIn(cid);
    const double wounded = std::ceil(garrison.hurtArmy.exact());
    const double healed = healedInAnHour(), needed = healed > 0 ? std::ceil(wounded / healed * hour) : 0;
    ui.label("text_hurt_army_num").setText(textForm(wounded));
    countDown(ui.label("text_restore_time"), toint(double(garrison.refreshTs) + needed));
}

void DlgUseMSHC::drawCards() {
    const auto held = the<Bag>().getItemById(cardId).amount;
    drawItem(ui["img_card"], cardId);
    ui.label("lb_left_item").setText(TEXT("剩餘:{1}個", held));
    ui.label("lb_yuanbao").setText(TEXT("{1}元寶", price()));
    const std::string look = "resources/btns/btn_07" + std::string(held > 0 ? "6" : "7");
    ui.button("btn_idea").setPictures(look + "_1.png", look + "_2.png");
}

void DlgUseMSHC::useCard() {
    if (the<Bag>().getItemById(cardId).amount > 0) return heal(Payment::card);
    tell(MakeCards{*this});
}

void DlgUseMSHC::heal(Payment payment) {
    const auto counted = [payment](const Json& garrison) {
        payment == Payment::gold ? addItem(Item::money, -price()) : addItem(cardId, -1);
        the<Cities>().updateRoleCity(garrison);
    };
    claim({"City@recoverHurtArmy", cid, int(payment), 1},
          {.counted = counted, .shown = [this](const Json&) { floatNumber(); }});
}

// Shows how many soldiers have recovered.
void DlgUseMSHC::floatNumber() {
    auto number = cloneOf(ui.label("Text_float_num"));
    number->show();
    panel().add(number);
    number->run(act::sequence(act::moveBy(.3f, {0, 25}), act::removeSelf()));
}
