#pragma once
#include "game/scene/Dlg.h"

// How far the player has come with recruiting.
struct RecruitInfo {
    int moneyTs = 0;       // recruits for gold so far
    int force = 1;         // the faction that is recruited from
    int64_t freeTime = 0;  // when the next one is free
    RECORD(moneyTs, force, freeTime)
};

// The hall where new generals are recruited, with orders or with gold. The cards are dealt by `DlgCardDeal`.
class DlgRecruitGeneral : public Dlg {
public:
    static void open(const Screen& screen);  // asks how far the player has come

    void onCreate() override;
    void onShow(const RecruitInfo& recruiting);

    int force() const { return info.force; }
    void setForce(int force);

private:
    void drawPurse();
    void drawExamples();
    void drawFree();
    void drawUntilSure();
    void floatUntilSure();

    enum class Button { common, commonFive, once, ten };
    void press(Button button);
    void recruitOnce();
    void recruitFive();
    void recruit(int kind, int count);
    void take(int kind, const Json& reply);
    bool isFree() const;

    void showLog();
    void chooseForce();

    RecruitInfo info;
    bool nearer = false;  // to the next sure one than is shown
};
