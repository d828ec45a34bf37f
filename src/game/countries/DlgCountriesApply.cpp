#include "DlgCountriesApply.h"

#include "DlgCountryApplyMsg.h"
#include "DlgCountryApplySet.h"
#include "core/pictures.h"
#include "core/tell.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/latest.h"
#include "game/scene/underline.h"
#include "game/scene/wishes.h"
#include "game/store/Countries.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/countries.h"
#include "game/store/news.h"

namespace {
constexpr int fewestRows = 7, onPage = 6;
}

void DlgCountriesApply::onCreate() {
    on("btn_set", [] { the<SceneMain>().showDialog<DlgCountryApplySet>(); });
    hear([](const CountryOffer&) {
        the<Countries>().newInvitation = false;
        return true;
    });
    hear([](const CountryApplication&) {
        the<Countries>().newApplicant = false;
        return true;
    });
}

void DlgCountriesApply::onShow(Form chosen) {
    form = chosen;
    page = 1;
    ui["pnl_countries"].setVisible(form == joining);
    ui["pnl_applicants"].setVisible(form == reviewing);
    ui.scroll("scv_list").jumpToTop();
}

void DlgCountriesApply::draw() {
    const bool isPointless = (form == reviewing) != the<Countries>().belongs();
    if (isPointless) return onClose();
    ui["btn_set"].setVisible(form == reviewing && the<Countries>().mine.member.position == CountryMember::ruler);
    const auto& all = the<Countries>().all;
    const int rows = form == joining ? std::max(int(all.size()), fewestRows) : onPage + 1;
    ui["lb_none"].setVisible(form == reviewing && the<Countries>().applicants.empty());
    fillList(ui.scroll("scv_list"), "DlgCountriesApplyItem.csb", rows, [this](const Ui& row, int index) {
        row["pnl_country"].setVisible(form == joining);
        row["pnl_applicant"].setVisible(form == reviewing && index < onPage);
        row["pnl_page"].setVisible(form == reviewing && index == onPage);
        if (form == reviewing) return drawReview(row, index);
        const auto& listed = the<Countries>().all;
        drawCountry(row, size_t(index) < listed.size() ? listed[size_t(index)] : CountryRecord());
    });
}

// ---- Joining

void DlgCountriesApply::drawCountry(const Ui& row, const CountryRecord& country) {
    const auto& role = the<RoleState>().uinfo;
    const bool there = country.id != 0, invited = the<Countries>().invites(country.id);
    const bool ranks = countries::admitsOffice(country, role.office), old = countries::admitsLevel(country, role.level);
    row.label("Text_name").setText(country.name);
    row.label("Text_max").setText(there ? std::to_string(country.peopleMax) : "");
    row.label("Text_people").setText(there ? std::to_string(country.people) : "");

    const auto* office = the<ConfigData>().data.cfg_office.find(country.officeLimit);
    std::string terms;  // that he doesn't meet
    if (!ranks) terms += TEXT("官職>{1}", office ? office->name : "") + (old ? "" : "\n");
    if (!old) terms += TEXT("等級>{1}級", country.levelLimit);
    row.label("Text_terms").setText(invited ? "" : terms);

    auto& button = row.button("btn_apply");
    button.setVisible(there && (invited || (ranks && old)));
    constexpr int cancel = 1347, apply = 1321, accept = 1320;
    setButtonPicture(button, invited                                                   ? accept
                             : there && the<Countries>().applied.country == country.id ? cancel
                                                                                       : apply);
    row.on("btn_apply", [this, id = country.id] { choose(id); });
}

void DlgCountriesApply::choose(int64_t country) {
    if (the<Countries>().invites(country)) return answerInvitation(country);
    if (the<Countries>().applied.country != country)
        return the<SceneMain>().showDialog<DlgCountryApplyMsg>(DlgCountryApplyMsg::joining, country);
    claim({"Country@cancelApply"}, latest<CountryApplicant>([](const Json&) { the<Countries>().applied = {}; }));
}

void DlgCountriesApply::answerInvitation(int64_t country) {
    constexpr int yes = 1061, no = 1060;
    const auto accept = [this, country] {
        claim({"Country@acceptEmploy", country},
              [](const Json& joined) { the<Countries>().join(from<MyCountry>(joined)); });
    };
    const auto refuse = [this, country] {
        claim({"Country@refuseEmploy", country},
              [country](const Json&) { the<Countries>().forgetInvitation(country); });
    };
    the<SceneMain>().showQuestion({.title = TEXT("提示"),
                                   .text = TEXT("您要接受邀請加入該國嗎？"),
                                   .yes = whileShown(accept),
                                   .no = whileShown(refuse),
                                   .yesPicture = yes,
                                   .noPicture = no});
}

// ---- Those who would like to

int DlgCountriesApply::pages() const {
    return std::max((int(the<Countries>().applicants.size()) + onPage - 1) / onPage, 1);
}

void DlgCountriesApply::drawReview(const Ui& row, int index) {
    page = std::clamp(page, 1, pages());
    const auto& applicants = the<Countries>().applicants;
    const auto at = size_t((page - 1) * onPage + index);
    if (index < onPage) {
        row["pnl_applicant"].setVisible(at < applicants.size());
        if (at < applicants.size()) drawApplicant(row, applicants[at]);
        return;
    }
    row.label("Text_page").setText(std::to_string(page));
    row.on("btn_last", [this] { turn(-1); });
    row.on("btn_next", [this] { turn(1); });
}

void DlgCountriesApply::turn(int by) {
    page = std::clamp(page + by, 1, pages());
    draw();
}

void DlgCountriesApply::drawApplicant(const Ui& row, const CountryApplicant& applicant) {
    row.label("Text_uname").setText(applicant.uname);
    underline(row.label("Text_uname"));
    row.label("Text_msg").setText(applicant.msg);
    row.on("Text_uname", [this, uid = applicant.uid] { tell(ShowLord{*this, uid, ""}); });
    row.on("btn_pass", [this, uid = applicant.uid] { accept(uid); });
    row.on("btn_refuse", [this, uid = applicant.uid] { refuse(uid); });
    row.button("btn_pass").setEnabled(!countries::isFull(the<Countries>().mine.country));
}

void DlgCountriesApply::accept(int64_t uid) {
    claim({"Country@acceptApply", uid}, [uid](const Json& citizen) {
        the<Countries>().forgetApplicant(uid);
        the<Countries>().welcome(from<CountryMember>(citizen));
    });
}

void DlgCountriesApply::refuse(int64_t uid) {
    the<SceneMain>().showDialogAlertYesNo(
        TEXT("您確定拒絕並刪除此人的申請嗎？"), whileShown([this, uid] {
            claim({"Country@refuseApply", uid}, [uid](const Json&) { the<Countries>().forgetApplicant(uid); });
        }));
}
