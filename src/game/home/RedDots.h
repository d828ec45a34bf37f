#pragma once
#include <map>
#include <set>
#include <string>

#include "core/records.h"
#include "game/connection/LatestNews.h"
#include "game/store/news.h"

class MainView;

// What can wait for the player.
enum class Waiting {
    recruit,
    shop,
    tactics,
    report,  // of a battle
    chest,
    team,
    lastToBeDone = team,  // up to here they wait until done, those below until the player has looked
    market,
    alliance,
    support,    // a message of the ally
    surrender,  // a vote on it
    officeTactics,
    officeGift,
    countryApplication,
    countryOffer,
    friends,
    achievement,
    activity,
    oneCharge,
    service,
    membership,
};

// The dots that tell the player where something waits. One shows while any of its reasons holds.
class RedDots {
public:
    explicit RedDots(MainView& screen) : screen(screen) {}

    void create();
    void refresh();  // asks the server about all of them
    void set(Waiting what, bool waits = true);
    void refreshActivities();                    // once it is known what is on
    void lookBehind(const std::string& button);  // the player has opened what it leads to
    bool lit(const std::string& button) const;
    void eachSecond();

private:
    void hearNews();
    void light(Waiting what);  // as the server has just told; an older answer can't put it out
    void draw(const std::string& button);

    void askFree(FreeAgain::What what);
    void refreshFree(const FreeAgain& free);
    void awaitActivity();
    void askTeam();
    void askDiplomacy();
    void askOfficeAwards();
    void tacticsWait(bool waits);

    MainView& screen;
    std::set<Waiting> waiting;
    std::map<Waiting, LatestNews> told;  // when the server told that it waits
    std::map<Waiting, int64_t> due;      // when it will wait
};
