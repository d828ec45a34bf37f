#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/Ui.h"
#include "tables/Award.h"

// A good on the shelf of a shop that sells equipment.
struct Ware {
    static constexpr int equipment = 1;  // anything else is an item
    int type = equipment;
    int id = 0;
    int isbuy = 0;  // it was bought
    RECORD(type, id, isbuy)

    int index = 0;  // its place on the shelf, from 1 on
    Award price;
};

// The server sends them as a text. What has no price in the tables isn't sold.
std::vector<Ware> waresIn(const std::string& text, bool onlyEquipment = false);

// Whether it can be bought there: after a restock its place means another one.
bool isOnSale(const std::vector<Ware>& wares, const Ware& ware);
void markBought(std::vector<Ware>& wares, int index);

void drawWare(const Ui& cell, const Ware& ware, std::function<void()> buy);

// Takes over what the answer to a purchase brings, and its price.
void receivePurchase(const Json& bought, const Award& price);
