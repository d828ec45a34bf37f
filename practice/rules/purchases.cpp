#include "purchases.h"

#include <algorithm>

#include "Offers.h"
#include "game/store/formulas/topUp.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int membership = 2;  // the kind of product

std::vector<void (*)(Player&, const Purchase&)>& listeners() {
    static std::vector<void (*)(Player&, const Purchase&)> all;
    return all;
}

bool hasBonus(Player& buyer, const CfgCharge& product) {
    std::optional<int64_t> latest;
    for (const auto& earlier : creditedTo(buyer))
        if (earlier.cfgid == product.id) latest = std::max(latest.value_or(0), earlier.ts);
    return bringsBonus(product.flag, latest, buyer.world.now());
}

void creditGold(Player& buyer, const CfgCharge& product) {
    auto& role = buyer.role();
    auto& offer = buyer.the<Offer>().gift;
    const bool gift = offer.cfgid == product.id && offer.endTs > buyer.world.now();
    role.money += product.gold + (hasBonus(buyer, product) && !gift ? product.extra : 0);
    if (gift) bring(buyer, from<Awards>(std::exchange(offer, {}).items));
    buyer.push("Role@upInfo", {{"money", role.money}});
}

void extendMembership(Player& buyer, int vipId) {
    constexpr int64_t month = 30 * 86'400;
    auto& card = buyer.the<Belongings>().cards.update({{"vipId", vipId}});
    if (card.endTs <= buyer.world.now()) card = {vipId, buyer.world.now(), 0};
    card.endTs += month;
    buyer.push("Role@refreshVip", card);
}

void credit(World& world, Purchase& purchase) {
    auto& buyer = world.player(purchase.uid);
    const auto& product = *tables().cfg_charge.find(purchase.currency, purchase.cfgid);
    if (product.type == membership)
        extendMembership(buyer, product.id);
    else
        creditGold(buyer, product);
    purchase.ts = world.now();
    for (const auto act : listeners()) act(buyer, purchase);
}
}  // namespace

WhenCredited::WhenCredited(void (*act)(Player&, const Purchase&)) { listeners().push_back(act); }

std::vector<Purchase> creditedTo(Player& buyer, int64_t since) {
    std::vector<Purchase> found;
    for (const auto& [order, purchase] : buyer.world.the<Purchases>().all)
        if (purchase.uid == buyer.uid && purchase.ts && purchase.ts >= since) found.push_back(purchase);
    return found;
}

int feeIn(int currency, const Purchase& purchase) { return tables().cfg_charge.find(currency, purchase.cfgid)->fee; }

int64_t placeOrder(Player& buyer, int currency, int cfgid) {
    const auto* product = tables().cfg_charge.find(currency, cfgid);
    if (!product) refuse("沒有這個商品");
    const auto order = buyer.world.newId();
    buyer.world.the<Purchases>().all.add({order, buyer.uid, currency, cfgid, product->fee, product->gold});
    return order;
}

void payOrder(World& world, int64_t order, int64_t due) {
    auto* purchase = world.the<Purchases>().all.find(order);
    if (!purchase || purchase->due) return;
    purchase->due = std::max(due, world.now());
    if (purchase->due == world.now()) credit(world, *purchase);
}

EACH_SECOND(Charge, paymentsComeIn) {
    for (auto& [order, purchase] : world.the<Purchases>().all)
        if (purchase.due && !purchase.ts && purchase.due <= world.now()) credit(world, purchase);
}
}  // namespace practice
