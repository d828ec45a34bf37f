#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/challenges.h"

// How the player's challenges ended, the latest first.
class DlgFriendChallenge : public Dlg {
public:
    void onCreate() override;
    void onShow(std::vector<ChallengeReport> known);

private:
    void draw();
    void drawRow(const Ui& row, const ChallengeReport& report);
    void open(const ChallengeReport& report);
    void read(const std::vector<int64_t>& ids);
    void remove(int64_t bid);
    void askToRemoveAll();
    std::vector<int64_t> ids() const;

    std::vector<ChallengeReport> reports;
};
