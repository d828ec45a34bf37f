#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/generals.h"

// The four star maps on which a general awakens. Six stars of a map make him stronger, the seventh raises his skill.
class DlgGeneralAwaken : public Dlg {
public:
    DlgGeneralAwaken() : Dlg("DlgGeneralAwaken.csb") {}
    void onCreate() override;
    void onShow(int gid);
    void draw() override;

private:
    void turnTo(int map);  // to its next star
    void drawMap();
    void drawChosen();
    std::string giftOf(int star) const;
    std::string skillAt(int level) const;
    void light();
    void showLit(int map, int star);

    const GeneralRecord& general() const;
    int lit() const;  // on the map that is shown

    int gid = 0;
    int shown = 0, chosen = 0;  // a map, 1 to 4, and a star of it, 1 to 7
};
