#pragma once
#include "ArmsPage.h"
#include "CorpsPage.h"
#include "InfoPage.h"
#include "game/scene/Dlg.h"
#include "game/store/records/generals.h"
#include "tables/generals.h"

// One of the player's generals: what he is worth, and all that makes him better.
class DlginfoGeneral : public Dlg {
public:
    void onCreate() override;
    // The arrows lead to the others, of whom he is one. Without them he is looked at in his city.
    void onShow(int gid, Act closed = {}, std::vector<int> others = {});

    void show(int gid);
    bool inCity() const { return others.empty(); }
    const GeneralRecord& general() const;
    const CfgGeneral& kind() const;

private:
    void drawSoon();
    void draw();
    void drawCard();
    void drawArrows();
    void turnCard(bool toSheet);
    void walk(int step);
    void hideGeneral();

    int gid = 0;
    std::vector<int> others;
    bool stale = false;
    InfoPage info{*this};
    CorpsPage corps{*this};
    ArmsPage arms{*this};
};
