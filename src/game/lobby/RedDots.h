#pragma once
#include <map>
#include <string>

#include "core/records.h"

class ViewContinue;

// The dots that tell the player where something waits.
class RedDots {
public:
    explicit RedDots(ViewContinue& lobby) : lobby(lobby) {}

    void create();
    void refresh();  // asks the server about all of them
    void light(const std::string& widget, bool on = true);
    void eachSecond();

    // Each takes the record that tells of it, or asks for it.
    void refreshShop(const Json& shop = {});
    void refreshTactics(const Json& tactics = {});
    void refreshRecruit(const Json& recruit = {});
    void refreshBag(const Json& chests = {});
    void refreshTeam();

    // The portrait's stands for several things.
    void refreshOfficeAwards(bool fetched = false);
    void tacticsWait(bool waits);
    void applicationCame();
    void offerCame();

private:
    struct Free;
    void refreshFree(const Free& free, const Json& record);
    void drawPortrait();

    ViewContinue& lobby;
    std::map<std::string, int64_t> due;  // by widget, when it will be lit
    struct {
        bool tactics = false, gift = false, application = false, offer = false;
    } waiting;
};
