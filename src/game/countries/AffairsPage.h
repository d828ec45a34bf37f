#pragma once
#include <cstdint>
#include <string>

struct CountryAffairs;
class DlgCountryManage;

// What a country works for together, and what its ruler has decreed.
class AffairsPage {
public:
    explicit AffairsPage(DlgCountryManage& dialog) : dialog(dialog) {}

    void create();
    void load(int64_t first);  // a member of the country

private:
    void ask();
    void draw(const CountryAffairs& affairs);
    void drawNotice(const std::string& words);
    void claimReward();
    void decree();

    DlgCountryManage& dialog;
    int64_t member = 0;
    std::string notice;
};
