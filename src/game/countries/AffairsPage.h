#pragma once
#include <cstdint>

class DlgCountryManage;

// What a country works for together, and what its ruler has decreed.
class AffairsPage {
public:
    explicit AffairsPage(DlgCountryManage& dialog) : dialog(dialog) {}

    void create();
    void load(int64_t first);  // a member of the country
    void ask() const;
    void draw() const;

private:
    void claimReward() const;
    void decree() const;

    DlgCountryManage& dialog;
    int64_t member = 0;
};
