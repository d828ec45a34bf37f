#pragma once
#include <map>
#include <string>

#include "core/records.h"
#include "game/connection/LatestNews.h"

class MainView;
struct ContestRecord;

// The buttons of what goes on for a while, each with the time that is left.
class EventRow {
public:
    explicit EventRow(MainView& screen) : screen(screen) {}

    void create();
    void refresh();     // asks the server what is on
    void eachSecond();  // and what may have begun since
    void show(const std::string& button, bool on);
    void showContest(const ContestRecord& contest);
    void askContest();  // in a room, where only those of some office take an interest
    void showOffer();   // the player's own
    void askTavern();

private:
    void ask(bool again);  // also about those that show already
    void showUntil(const std::string& button, int64_t end);
    void showGift();  // on a top-up; only rooms have its button
    void askEvent(const std::string& call, const std::string& button);
    void askDailyGift();
    void arrange();

    MainView& screen;
    int64_t asked = 0;                      // in that hour
    LatestNews toppedUp;                    // for the daily gift
    std::map<std::string, int64_t> toCome;  // buttons, and when they will show
};
