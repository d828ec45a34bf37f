#include "DlgCardDeal.h"

#include <algorithm>

#include "core/Musicplay.h"
#include "core/UICommon.h"
#include "core/sum.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr int atOnce = 5;
constexpr int inFront = 100;  // of the other cards
}  // namespace

void DlgCardDeal::onCreate() {
    panel().onClick([this] { dismiss(); });
}

void DlgCardDeal::onClose() {
    waiting.clear();
    toPresent.clear();
    cards.clear();
    canGoOn = false;
    comingSouls = 0;
    Dlg::onClose();
}

void DlgCardDeal::add(const Rewards& won) {
    for (const auto& card : won)
        if (card.gid) comingSouls = sum(comingSouls, card.amount);
    for (size_t first = 0; first < won.size(); first += atOnce)
        waiting.emplace_back(won.begin() + long(first), won.begin() + long(std::min(first + atOnce, won.size())));
    if (!view) the<SceneMain>().showDialogGuide<DlgCardDeal>();
}

void DlgCardDeal::after(float seconds, Act act) const {
    table().run(act::sequence(act::delay(seconds), act::call(std::move(act))));
}

// ---- Face down

void DlgCardDeal::deal() {
    const auto won = std::move(waiting.front());
    waiting.pop_front();
    table().removeChildren();
    cards.clear();
    toPresent.clear();

    const float room = table().width() / atOnce;
    const float size = won.size() == 1 ? 1.5f : std::min(1.3f, (room - 20) / 180);
    for (const auto& card : won) cards.emplace_back(table(), card, size);

    drawSouls();
    ui["img_soul"].setVisible(std::ranges::any_of(cards, [](const auto& card) { return !card.isNew(); }));

    float time = 0;
    for (int i = 0; i < int(cards.size()); ++i) time = layOut(i);
    after(time, [this] { turn(); });
}

// The card comes from below onto the pile, and from there to its place.
float DlgCardDeal::layOut(int index) {
    constexpr float step = .1f;
    const float count = float(cards.size()), number = float(index);
    auto& dealt = cards[size_t(index)];
    const float half = dealt.size * 90, border = 30;
    const Vec middle = table().size().middle(), pile{border + half + 10 * number, middle.y};
    const Vec place{middle.x + (number - (count - 1) / 2) * table().width() / atOnce, middle.y + 30};
    const float toPile = step * number, toPlace = .25f + step * count;

    auto& card = dealt.node();
    card.setPosition({middle.x, -200});
    card.run(act::sequence(act::delay(toPile), act::call([] { the<Musicplay>().playEffect("fenpai"); }), act::show(),
                           act::ease(act::sineOut, act::moveTo(.15f, pile)), act::delay(toPlace - toPile),
                           act::ease(act::sineOut, act::moveTo(.2f, place))));
    if (!index) after(toPlace + .15f, [] { the<Musicplay>().playEffect("fapai"); });
    return toPlace + .5f;
}

// ---- Face up

// A message that lies over them, such as what else was in a chest, is read first.
void DlgCardDeal::turn() {
    constexpr float glance = .2f, pause = .6f, read = 1.6f;  // where somebody turns into souls
    if (the<SceneMain>().isAsking()) return after(glance, [this] { turn(); });
    float time = 0;
    if (cards.size() > 1) the<Musicplay>().playEffect("lianfanpai");
    for (const auto& card : cards) {
        after(time, [&card] { card.turn(); });
        time += card.turning();
        if (card.isNew()) toPresent.insert(toPresent.begin(), &card);
    }
    after(time + (toPresent.size() < cards.size() ? read : pause), [this] { sendSouls(); });
}

void DlgCardDeal::sendSouls() {
    constexpr float flight = 1.1f, apart = .25f;
    float time = 0;
    for (const auto& card : cards) {
        if (card.isNew()) continue;
        after(time, [this, &card] { flySoul(card); });
        time += apart;
    }
    after(time ? time + flight : 0, [this] { present(); });
}

// Up to where souls are counted, wherever that is on this screen.
void DlgCardDeal::flySoul(const DealtCard& card) {
    constexpr float seconds = .8f;
    the<Musicplay>().playEffect("wuhun");
    card.leaveSoul();
    const auto& icon = ui["img_soulicon"];
    const Vec from = card.node().position(), to = table().fromScene(icon.toScene(icon.size().middle()));

    UICommon::addEffectFile("soul");
    auto& soul = table().add(make<Armature>("soul"), inFront);
    soul.play(0, Loop::forever);
    soul.setPosition(from);
    soul.setScale(1.6f);
    const auto arrive = [this, more = card.souls] {
        comingSouls -= more;
        drawSouls();
        ui["img_soulicon"].run(act::sequence(act::scaleTo(.1f, 1.5f), act::scaleTo(.15f, 1)));
    };
    soul.run(act::sequence(
        act::together(act::ease(act::sineIn, act::bezierTo(seconds, from + Vec{0, 160}, {to.x, to.y - 120}, to)),
                      act::scaleTo(seconds, .6f)),
        act::call(arrive), act::removeSelf()));
}

// The player has all of them already.
void DlgCardDeal::drawSouls() const {
    const auto owned = the<Bag>().getItemById(Item::soul).amount;
    ui.label("Text_soul").setText(std::to_string(std::max<int64_t>(0, owned - comingSouls)));
}

// ---- The new ones, one by one

void DlgCardDeal::present() {
    if (toPresent.empty()) return after(.8f, [this] { finish(); });
    const auto& card = *toPresent.back();
    card.flash("recruiting1", 1);
    card.node().setOrder(inFront);
    for (const auto* other : toPresent) other->standBack(other != &card);
    const float large = 456 / 240.f;  // what the words below leave
    const Vec middle{table().width() / 2, 430};
    card.node().run(act::sequence(act::delay(.4f),
                                  act::together(act::ease(act::sineInOut, act::moveTo(.25f, middle)),
                                                act::ease(act::sineInOut, act::scaleTo(.25f, large))),
                                  act::call([this, &card] {
                                      card.flash("recruiting3", 1);
                                      drawInfo(card);
                                  }),
                                  act::delay(.4f), act::call([this] { canGoOn = true; })));
}

void DlgCardDeal::drawInfo(const DealtCard& card) const {
    const auto* row = the<ConfigData>().data.cfg_general.find(card.gid);
    if (!row) return;
    ui.label("Text_newname").setText(row->name);
    ui.label("Text_newname").setTextColor(ConfigColor::ofGeneral(card.quality));
    ui.label("Text_des").setText(row->des);
    for (const auto& [label, value] : {std::pair("Text_strength", row->strength),
                                       {"Text_defence", row->defence},
                                       {"Text_iq", row->iq},
                                       {"Text_command", row->command}})
        ui.label(label).setText(std::to_string(value / 100));
    ui["img_info"].show();
    ui["img_info"].setOpacity(0);
    ui["img_info"].run(act::fadeIn(.2f));
}

void DlgCardDeal::dismiss() {
    if (!std::exchange(canGoOn, false)) return;
    const auto& card = *toPresent.back();
    toPresent.pop_back();
    ui["img_info"].hide();
    the<Musicplay>().playEffect("feizou");
    const Vec below{table().width() / 2, -250};
    card.node().run(act::sequence(act::scaleTo(.15f, card.size / 2),
                                  act::together(act::ease(act::sineIn, act::moveTo(.25f, below)), act::fadeOut(.25f)),
                                  act::hide()));
    after(.35f, [this] { toPresent.empty() ? finish() : present(); });
}

void DlgCardDeal::finish() {
    if (!waiting.empty()) return deal();
    onClose();
    tell(CardsDealt{});
    tell(StepDone{});
}
