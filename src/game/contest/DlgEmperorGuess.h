#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/contest.h"

// Bets on which lords of the emperor's contest fall next, in which order. One bet runs at a time.
class DlgEmperorGuess : public Dlg {
public:
    DlgEmperorGuess() : Dlg("DlgEmperorGuess.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow(const std::vector<QuizRecord>& bets, const std::vector<QuizCampRecord>& lords);
    void draw() override;

private:
    const QuizCampRecord* lordOf(int64_t camp) const;
    std::vector<QuizCampRecord> choices() const;

    void takeBets(const std::vector<QuizRecord>& bets);
    void drawPlace(size_t place);
    void drawAwards();
    void drawCost();
    void begin();
    void dropTheFallen();
    void choose(size_t place);
    void askToBet();
    void placeBet();
    void lookAgain();

    std::vector<QuizCampRecord> lords;
    std::vector<int64_t> picks;  // camps, the first to fall in front
    QuizRecord bet;              // the latest one
    bool placed = false;         // false: the player is still choosing
};
