#pragma once
#include "AffairsPage.h"
#include "HaremPage.h"
#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"

// The player's country from within: its ruler, and by tabs the cabinet, the citizens, what they work for together, and
// the emperor's harem.
class DlgCountryManage : public Dlg {
public:
    DlgCountryManage() : Dlg("DlgCountryManage.csb") {}
    static void open(const Screen& opener);

    void onCreate() override;
    void onShow(int64_t first);  // of its members
    void draw() override;
    void showMember(int64_t uid);

private:
    void load() const;
    void lookAgain() const;
    void drawRuler();
    void drawCabinet();
    void drawMinister(const Ui& cell, const CountryMember& minister);
    void drawCitizens();
    void drawCitizen(const Ui& row, const CountryMember& citizen);
    void markApplicants() const;

    void revoke(int64_t uid);
    void expel(int64_t uid);
    void inviteFriend();
    void review();
    void turn(int by);

    AffairsPage affairs{*this};
    HaremPage harem{*this};
    int page = 1;
};
