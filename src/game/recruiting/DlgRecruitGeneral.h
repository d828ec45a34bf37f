#pragma once
#include "game/scene/Dlg.h"

// The hall where new generals are recruited, with orders or with gold. The cards are dealt by `DlgCardDeal`.
class DlgRecruitGeneral : public Dlg {
public:
    DlgRecruitGeneral() : Dlg("DlgRecruitGeneral.csb") {}
    static void open(const Screen& screen);  // asks how far the player has come

    void onCreate() override;
    void onShow() { nearer = false; }
    void draw() override;

private:
    void drawForce();
    void drawFree();
    void drawUntilSure();
    void floatUntilSure();

    enum class Button { common, commonFive, once, ten };
    void press(Button button);
    void recruitOnce();
    void recruitFive();
    void recruit(int kind, int count);
    void lookAgain();
    void take(int kind, const Json& reply);

    void showLog();
    void chooseForce();

    bool nearer = false;  // to the next sure one than is shown
};
