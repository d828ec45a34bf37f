#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// Lords to pick one from.
class DlgEmperorGuessSelect : public Dlg {
public:
    using Picked = std::function<void(int64_t camp)>;

    void onCreate() override { build("DlgEmperorGuessSelect.csb"); }
    void onShow(const std::vector<QuizCampRecord>& lords, Picked picked);
};
