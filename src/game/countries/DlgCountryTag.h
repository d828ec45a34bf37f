#pragma once
#include <set>

#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"

// What people say of the emperor, and what the player says.
class DlgCountryTag : public Dlg {
public:
    DlgCountryTag() : Dlg("DlgCountryTag.csb") {}
    void onCreate() override;
    void onShow(const EmperorTags& tags);
    void draw() override;

private:
    void drawSaid();
    void toggle(int tag);
    void listSaid();  // the tags that anybody has given
    void confirm();

    EmperorTags record;
    std::set<int> chosen;
    std::vector<int> said;  // the rows of the emperor's list: what is taken back stays until it is listed anew
};
