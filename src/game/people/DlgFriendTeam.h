#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/friends.h"
#include "game/store/teamOffers.h"

// The friends of the player's rank, to begin the next room with as allies. One can be invited at a time.
class DlgFriendTeam : public Dlg {
public:
    static void open(const Screen& lobby);
    static bool tellOf(const Screen& lobby, const AllianceRecord& offer);  // while it is closed

    void onCreate() override;
    void onShow(const Screen& opener, const std::vector<AllianceRecord>& offers,
                const std::vector<FriendRecord>& friends);

private:
    struct Mate {
        FriendRecord who;
        AllianceRecord offer;  // without an id if there is none
    };

    Mate* find(int64_t uid);
    void RefreshTeamInfo(const AllianceRecord& offer);
    void draw();
    void drawRow(const Ui& row, const Mate& mate);

    void invite(int64_t uid);
    void withdraw(const Mate& mate);
    void answer(const Mate& mate);
    void forget(int64_t uid);
    void accept(int64_t offer, const Json& place);
    void comeBack(const Json& place);

    const Screen* lobby = nullptr;
    std::vector<Mate> mates;
};
