#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// Lords to pick one from.
class DlgEmperorGuessSelect : public Dlg {
public:
    DlgEmperorGuessSelect() : Dlg("DlgEmperorGuessSelect.csb") {}
    using Lords = std::function<std::vector<QuizCampRecord>()>;  // who stands now
    using Picked = std::function<void(int64_t camp)>;
    void onShow(Lords lords, Picked picked);
    void draw() override;

private:
    Lords lords;
    Picked picked;
};
