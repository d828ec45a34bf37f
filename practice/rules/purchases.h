#pragma once
#include "game/store/formulas/topUp.h"
#include "practice/Player.h"
#include "tables/Table.h"

namespace practice {
// An order of something that costs real money.
struct Purchase {
    int64_t order = 0, uid = 0;
    int currency = 0, cfgid = 0;  // of `cfg_charge`
    int fee = 0;
    int gold = 0;     // without the bonus; 0 for a membership, which no event counts
    int64_t due = 0;  // when its payment comes in; 0 while nobody has paid
    int64_t ts = 0;   // when it was credited; 0 before
    RECORD(order, uid, currency, cfgid, fee, gold, due, ts)
};

// Of everybody: `world.the<Purchases>().all`.
struct Purchases {
    Table<&Purchase::order> all;
    RECORD(all)
};
std::vector<Purchase> creditedTo(Player& buyer, int64_t since = 0);  // the earliest order first

using ::yuan;
int feeIn(int currency, const Purchase& purchase);  // of its package, in whatever it was paid

int64_t placeOrder(Player& buyer, int currency, int cfgid);

// The store tells that an order is paid, or will be; it may tell so more than once. What was bought is given here and
// nowhere else, once.
void payOrder(World& world, int64_t order, int64_t due = 0);

// What else comes of a purchase, in the file that it concerns:
//     static const WhenCredited total([](Player& buyer, const Purchase& purchase) { ... });
struct WhenCredited {
    explicit WhenCredited(void (*act)(Player& buyer, const Purchase& purchase));
};
}  // namespace practice
