#pragma once
#include "game/scene/Dlg.h"
#include "game/store/Formation.h"

// The order in which the player's generals meet a friend's. It is kept for the next challenge, his own and others'.
class DlgFriendArray : public Dlg {
public:
    DlgFriendArray() : Dlg("DlgFriendArray.csb") {}
    void onCreate() override;
    void onShow(const std::string& saved, int64_t opponent, Act back);
    void draw() override;

private:
    Ui slot(int place) const;
    void drawSlot(int place);
    void drawCombos() const;

    void choose(int place);
    void put(int place, int gid);
    bool move(int from, int to);

    void save(Answered saved);
    void challenge();

    Formation formation;
    int64_t uid = 0;  // the friend
    std::function<void(Widget& card, int place)> place;
};
