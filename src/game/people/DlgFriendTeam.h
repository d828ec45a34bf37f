#pragma once
#include "game/scene/Dlg.h"
#include "game/store/TeamOffers.h"

// The friends of the player's rank, to begin the next room with as allies. One can be invited at a time.
class DlgFriendTeam : public Dlg {
public:
    DlgFriendTeam() : Dlg("DlgFriendTeam.csb") {}
    static void open(const Screen& lobby);
    static bool tellOf(const Screen& lobby, const AllianceRecord& offer);  // while it is closed

    void onCreate() override;
    void onShow(const Screen& opener);
    void draw() override;

private:
    void drawRow(const Ui& row, int64_t uid);
    void act(int64_t uid);
    void end(const char* call, int64_t uid);  // an invitation, whoever made it
    void askToAnswer(int64_t uid);
    void accept(int64_t offer, const Json& place);
    void comeBack(const Json& place);

    const Screen* lobby = nullptr;
    std::vector<int64_t> listed;
};
