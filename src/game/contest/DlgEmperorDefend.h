#pragma once
#include "game/scene/Dlg.h"

// The order in which the camp's members defend a city. The members' cards change their places.
class DlgEmperorDefend : public Dlg {
public:
    DlgEmperorDefend() : Dlg("DlgEmperorDefend.csb") {}
    void onCreate() override;
    void onShow(int cid);
    void draw() override;
    void onExit() override { leave(); }

private:
    void drawMember(Widget& card, int position);
    void save();
    void leave();
    bool isMoving();  // then tells the player to wait

    int cid = 0;
    std::vector<int> known;  // the members' positions, as the server has them
    std::vector<int> order;  // as he has moved them since
    bool moving = false;
    std::function<void(Widget& card, int place)> place;
};

// All three places of a camp, first those in the order given.
std::vector<int> fullOrder(std::vector<int> positions);
