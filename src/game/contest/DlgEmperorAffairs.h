#pragma once
#include "game/scene/Dlg.h"

struct CfgGovernment;
struct GovernmentEvent;

// What the people of a city want of their lord, one affair after the other. Each can be settled in up to three ways.
class DlgEmperorAffairs : public Dlg {
public:
    DlgEmperorAffairs() : Dlg("DlgEmperorAffairs.csb") {}
    static void open(const Screen& map, int cid);

    void onCreate() override;
    void onShow(int cid, const std::vector<GovernmentEvent>& waiting);
    void draw() override;

private:
    void drawWay(const CfgGovernment& affair, size_t way);
    void settle(size_t way);

    int cid = 0;
};
