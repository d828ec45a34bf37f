#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/challenges.h"

// One challenge in full.
class DlgFriendChallengeDetail : public Dlg {
public:
    DlgFriendChallengeDetail() : Dlg("DlgBattleLogDetail.csb") {}
    void onCreate() override;
    void onShow(const ChallengeReport& known);

private:
    void drawSide(const std::string& number, const std::string& lost, const std::string& before,
                  const std::string& left) const;

    ChallengeReport report;
};
