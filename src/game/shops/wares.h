#pragma once
#include <functional>

#include "core/Ui.h"
#include "game/store/records/shops.h"
#include "tables/Award.h"

Award priceOf(const Ware& ware);  // without an item it isn't for sale

// Fills a list with what is for sale. `buy` is told the place of the chosen ware, `draw` adds what only this shop has.
using BuyWare = std::function<void(int place, const Ware& ware)>;
using DrawWare = std::function<void(const Ui& cell, const Ware& ware)>;
void drawShelf(ScrollView& list, const std::string& layout, const Shelf& shelf, BuyWare buy, DrawWare draw = {});

// Whether it still lies there: after a restock its place means another ware.
bool isOnSale(const Shelf& shelf, int place, const Ware& ware);

// Takes over what the answer to a purchase brings, and its price.
void receivePurchase(const Json& bought, Shelf& shelf, int place, const Ware& ware);
