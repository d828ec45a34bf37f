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
    using Roster = std::function<std::vector<int>()>;

    DlginfoGeneral() : Dlg("DlginfoGeneral.csb") {}
    void onCreate() override;
    // The arrows lead through the roster, as it is then. Without one he is looked at in his city.
    void onShow(int gid, Act closed = {}, Roster roster = {});
    void draw() override;

    void show(int gid);
    bool inCity() const { return !roster; }
    const GeneralRecord& general() const;
    const CfgGeneral& kind() const;

private:
    void turnTo(int gid);
    void drawCard();
    void drawArrows();
    void callRoster();
    void turnCard(bool toSheet);
    void walk(int step);
    void hideGeneral();

    int gid = 0;
    Roster roster;
    std::vector<int> others;
    InfoPage info{*this};
    CorpsPage corps{*this};
    ArmsPage arms{*this};
};
