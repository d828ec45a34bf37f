#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/countries.h"

// Countries to join; or, for their officers, those who would like to.
class DlgCountriesApply : public Dlg {
public:
    enum Form { joining, reviewing };

    DlgCountriesApply() : Dlg("DlgCountriesApply.csb") {}
    void onCreate() override;
    void onShow(Form form);
    void draw() override;

private:
    void drawCountry(const Ui& row, const CountryRecord& country);
    void choose(int64_t country);
    void answerInvitation(int64_t country);

    void drawReview(const Ui& row, int index);
    void drawApplicant(const Ui& row, const CountryApplicant& applicant);
    void accept(int64_t uid);
    void refuse(int64_t uid);
    void turn(int by);
    int pages() const;

    Form form = joining;
    int page = 1;
};
