#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"

// The new emperor's choice: a country of his own, or the one that he comes from. The edict of item 12 gives the same to
// anybody. It can't be put off: it closes once he has chosen.
class DlgNationSelect : public Dlg {
public:
    DlgNationSelect() : Dlg("DlgNationSelect.csb") {}
    // Takes what the server says of the player's country. The emperor who still owes the choice makes it first.
    static void settle(const Json& mine, Act next = {});
    static bool isOwed();
    static void openWithEdict(Dlg& bag);  // takes its place

    void onCreate() override;
    void onShow(bool withEdict, Act next);
    void draw() override;
    void lookAgain() const;  // what was asked for may have been done without an answer
    bool needBgClickClose() const override { return false; }

private:
    void develop();
    bool isOver() const;

    int64_t edicts = 0;  // that he had when he opened it with one; a choice costs one
};
