#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"

// One line to type: why the player should be taken into a country, or how many office points somebody gets.
class DlgCountryApplyMsg : public Dlg {
public:
    void onCreate() override;
    void onShow(const CountryRecord& country);
    void onShow(const CountryMember& member);

private:
    void show(bool toMember);
    void apply();
    void give();

    Act confirm;
    bool giving = false;
    CountryRecord country;
    CountryMember member;
};
