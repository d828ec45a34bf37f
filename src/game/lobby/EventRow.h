#pragma once
#include <map>
#include <string>

#include "core/records.h"

class ViewContinue;

// The buttons of what goes on for a while, above in the lobby, each with the time that is left.
class EventRow {
public:
    explicit EventRow(ViewContinue& lobby) : lobby(lobby) {}

    void create();
    void refresh();  // asks the server what is on
    void show(const std::string& button, bool on);
    void showOffer();  // the player's own
    void askTavern();
    void eachSecond();

private:
    void showUntil(const std::string& button, int64_t end);
    void askEvent(const std::string& call, const std::string& button);
    void drawTime(const std::string& button, int64_t end);
    void arrange();

    ViewContinue& lobby;
    std::map<std::string, int64_t> ends;  // by button
};
