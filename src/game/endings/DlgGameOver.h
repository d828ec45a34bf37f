#pragma once
#include "DlgEnding.h"

// How the player's match in a normal room has ended, and the way on.
class DlgGameOver : public DlgEnding {
public:
    DlgGameOver() : DlgEnding("DlgGameOver.csb") {}
    void onCreate() override;
    void onShow(const RoleRecord& player);  // as the server knows him since; empty if it doesn't tell
    void draw() override;

private:
    void sayFarewell();
    void makeRoom(bool speaks);  // for the advisor, and for the lord who answers her
    void showResult();
    void offerShare();
    void share();
    void leave();

    bool isAside = false;
};
