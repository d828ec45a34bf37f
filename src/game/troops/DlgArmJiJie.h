#pragma once
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/formulas/marching.h"

// Calls the reserves of several cities into one: all soldiers of each that the player ticks.
class DlgArmJiJie : public Dlg {
public:
    DlgArmJiJie() : Dlg("DlgArmJiJie.csb") {}
    void onCreate() override;
    void onShow(int cid);
    void draw() override;

private:
    struct Source {
        int cid = 0, steps = 0;
        int reserve = 0;
        int64_t food() const { return marching::food(reserve, marching::seconds(steps, true)); }
    };
    std::vector<Source> sources() const;  // as they are now, the nearest first
    std::vector<Source> chosen() const;
    int64_t food() const;  // for all of them

    void drawRow(const Ui& row, const Source& source);
    void drawSums();
    void send();
    void depart();

    int cid = 0;
    std::set<int> ticked;
};
