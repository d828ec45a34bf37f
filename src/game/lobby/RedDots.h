#pragma once
#include <map>
#include <string>

#include "core/records.h"
#include "game/store/news.h"

class ViewContinue;

// The dots that tell the player where something waits.
class RedDots {
public:
    explicit RedDots(ViewContinue& lobby) : lobby(lobby) {}

    void create();
    void refresh();  // asks the server about all of them
    void light(const std::string& widget, bool on = true);
    void eachSecond();

private:
    void askFree(FreeAgain::What what);
    void refreshFree(const FreeAgain& free);
    void askChests();
    void drawBag();
    void refreshTeam();

    // The portrait's stands for several things.
    void refreshOfficeAwards();
    void tacticsWait(bool waits);
    void drawPortrait();

    ViewContinue& lobby;
    std::map<std::string, int64_t> due;  // by widget, when it will be lit
    struct {
        bool tactics = false, gift = false, application = false, offer = false;
    } waiting;
};
