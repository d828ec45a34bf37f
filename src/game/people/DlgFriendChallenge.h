#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/challenges.h"

// How the player's challenges ended, the latest first.
class DlgFriendChallenge : public Dlg {
public:
    DlgFriendChallenge() : Dlg("DlgFriendChallenge.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawRow(const Ui& row, const ChallengeReport& report);
    void open(const ChallengeReport& report);
    void read(const std::vector<int64_t>& bids);
    void remove(const std::vector<int64_t>& bids, Answered then = {});
    void askToRemoveAll();
};
