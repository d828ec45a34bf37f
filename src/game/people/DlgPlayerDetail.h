#pragma once
#include "game/scene/Dlg.h"

struct CfgOffice;

// The player's own lord: himself, his office with its rights and duties, and his country.
class DlgPlayerDetail : public Dlg {
public:
    DlgPlayerDetail() : Dlg("DlgPlayerDetail.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;

private:
    void drawOffice(int office, const CfgOffice& brings);
    void drawCountry();
    void mark(const std::string& button, bool waits) const;
    void askAwards();
    void fetchAward();
    void openNation();
};
