#pragma once

// A lord meets the events one after the other: from which office on each is his.
namespace practice::eventOffices {
constexpr int festival = 2;
constexpr int mysteryShop = 3, package = 3;
constexpr int limitedRecruit = 4, dailyGift = 4;
constexpr int ownOffers = 5;
}  // namespace practice::eventOffices
