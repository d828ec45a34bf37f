#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// Lords to pick one from.
class DlgEmperorGuessSelect : public Dlg {
public:
    using Lords = std::function<std::vector<QuizCampRecord>()>;  // who stands now
    using Picked = std::function<void(int64_t camp)>;

    DlgEmperorGuessSelect() : Dlg("DlgEmperorGuessSelect.csb") {}
    void onShow(Lords lords, Picked picked);
    void draw() override;

private:
    Lords lords;
    Picked picked;
};
