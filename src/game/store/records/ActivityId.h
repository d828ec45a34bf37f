#pragma once

// The activities by the numbers that the server knows them by. A dialog or page is called after its number, such as
// `DlgActivity23`.
namespace ActivityId {
constexpr int calendar = 1;   // a reward for every day on which the player comes
constexpr int firstWeek = 2;  // a gift on each of a server's first seven days
constexpr int timeOnline = 3;
constexpr int twiceADay = 4;  // gifts at noon and in the evening
constexpr int rankingPrizes = 5;
constexpr int firstTopUp = 6, topUp = 7;
constexpr int limitedRecruit = 10;
constexpr int newYear = 12;  // marches take half the time
constexpr int rookieTasks = 13;
constexpr int growthFund = 14;
constexpr int festival = 16;
constexpr int limitedTopUp = 17;  // its tiers are fetched one after the other
constexpr int officePoints = 18;
constexpr int dailyGift = 19;    // for one top-up
constexpr int preparation = 20;  // for the emperor's contest
constexpr int wheel = 21;
constexpr int topUpInARow = 22;
constexpr int activeness = 23;
constexpr int spentByAll = 24;
constexpr int bigTopUp = 25;
constexpr int film = 26;
constexpr int weekend = 27;
constexpr int tavern = 28;
constexpr int rookieRanking = 29;
constexpr int dailyTopUp = 30;
constexpr int oneOfTwo = 31;  // top-ups
}  // namespace ActivityId
