#pragma once
#include "core/alerts.h"
#include "core/records.h"
#include "core/text.h"

class Dlg;
class Screen;

// What a dialog wants of the main view behind it: `tell(CentreOn{cid})`. The lobby only shows battles.

// A battle, and where its report lies.
struct WatchBattle {
    int64_t id = 0;
    bool live = false;         // it is still fought: the replay catches up with it
    int mode = 0;              // of its room; 0 the player's own
    int sid = 0;               // of the game server that keeps it; 0 the one the line goes to
    bool fromFriends = false;  // the replay leads back to their dialog
};

struct EnterCity {
    int cid;
    bool managing = false;  // out of the list of cities, and back to it
};
struct LeaveCity {};

struct CentreOn {  // the map moves there
    int cid;
};

// An army or a transport is to leave a city: the player chooses on the map where it goes.
struct ChooseTarget {
    int cid;
    bool transport = false;
};
struct TargetChosen {};  // the army has left, or stays: the choice is over

// Tactic cards are missing where this was opened.
struct MakeCards {
    const Screen& from;
};

// Somebody in a list has been tapped: his card opens, and the list gives way to it. `own` is said of the player
// himself.
struct ShowLord {
    Dlg& list;
    int64_t uid;
    std::string own = TEXT("這是你自己喲，點其他玩家頭像可查看資訊");
};

// Where the player goes on to from here.
struct GoHome {};  // to the lobby, or wherever a login finds that he belongs

// Into a room that the player doesn't have yet: the game server for its mode opens it to this call. Until then the
// screen stays, and if the server refuses, it goes on with `refused`.
struct EnterRoom {
    const Screen& from;
    int mode;
    Json call;
    Act refused = {};
};

// Into the emperor's contest, to see who wins it.
struct WatchContest {
    const Screen& from;
    int64_t rid;
    bool wasIn = false;  // he has fought there until now
    Act refused = {};
};
