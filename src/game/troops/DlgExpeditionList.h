#pragma once
#include <functional>
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/records/generals.h"

// The generals to pick from.
struct Candidates {
    std::function<bool(const GeneralRecord&)> fits = [](const auto&) { return true; };
    std::function<bool()> wanted = [] { return true; };  // whether anybody still waits for the choice
    int marchFrom = 0;                                   // a city, where his soldiers matter
    std::set<int> comboMates = {};                       // they glow
};

// Picks one of the player's generals: `showDialog<DlgExpeditionList>([this](int gid) { reward(gid); })`.
class DlgExpeditionList : public Dlg {
public:
    using Chosen = std::function<void(int gid)>;

    DlgExpeditionList() : Dlg("DlgExpeditionList.csb") {}
    void onCreate() override;
    void onShow(Chosen chosen, Candidates candidates = {});
    void draw() override;

private:
    void drawCard(const Ui& card, int gid);
    void pick(int gid);

    Chosen chosen;
    Candidates candidates;
};
