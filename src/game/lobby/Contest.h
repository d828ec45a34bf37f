#pragma once
#include <optional>

#include "engine/Button.h"
#include "game/store/records/ContestRecord.h"
#include "game/store/records/ContestRole.h"

class ViewContinue;

// The emperor's contest, as the lobby shows it: its card among the rooms and its buttons in the row of events.
class Contest {
public:
    enum State {
        unknown,   // there is none, or its sign-up hasn't begun
        applying,  // the player can sign up
        waiting,   // for the battle
        fighting,  // the player takes part
        watching,  // the player can only look on
        over,
    };

    explicit Contest(ViewContinue& lobby) : lobby(lobby) {}

    void create();
    void refresh();  // asks the server, then shows the rooms
    void refreshButtons();
    void eachSecond();
    State state() const;

    void drawWay(Button& go) const;
    void go();

private:
    void show();
    void drawTime();
    void apply();
    void enter(bool fights);
    void lookAgain();

    ViewContinue& lobby;
    ContestRecord record;
    ContestRole role;
    int64_t asked = 0;              // when the server last told how it stands
    std::optional<State> shown;     // since the player has looked at the rooms
    std::pair<bool, bool> known{};  // whether its sign-up and its battle have begun
};
