#pragma once
#include "game/scene/Dlg.h"

// Builds a residence, a market or a farm on empty ground, or on all that is left in the city.
class DlgBuildResource : public Dlg {
public:
    DlgBuildResource() : Dlg("DlgBuildResource.csb") {}
    void onCreate() override;
    void onShow(int cid, int position);
    void draw() override;
    bool showsCities() const override { return true; }

private:
    void build(int kind);
    void buildEverywhere(int kind);

    int cid = 0, position = 0;
};
