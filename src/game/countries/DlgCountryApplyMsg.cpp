#include "DlgCountryApplyMsg.h"

#include "core/UICommon.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/latest.h"
#include "game/scene/typedText.h"
#include "game/store/Countries.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/countries.h"

void DlgCountryApplyMsg::onCreate() {
    on("btn_yes", [this] { purpose == joining ? apply() : give(); });
    on("btn_no", [this] { onClose(); });
}

void DlgCountryApplyMsg::onShow(Purpose why, int64_t whom) {
    purpose = why;
    to = whom;
    const bool gives = purpose == giving;
    ui.image("img_title").setPicture(gives ? "resources/countries/give.png" : "resources/countries/ask.png");
    ui["pnl_apply"].setVisible(!gives);
    ui["Text_prompt"].setVisible(!gives);
    ui["pnl_point"].setVisible(gives);
    ui.field("tf_msg").setText("");
}

// The player may have come or gone meanwhile, and so may the member.
void DlgCountryApplyMsg::draw() {
    const auto& known = the<Countries>();
    if (purpose == giving ? !known.member(to) : known.belongs()) return onClose();
    purpose == joining ? drawTerms() : drawMember();
}

// ---- To a country

void DlgCountryApplyMsg::drawTerms() const {
    const auto& all = the<Countries>().all;
    const auto country = std::ranges::find(all, to, &CountryRecord::id);
    std::string terms;
    if (country != all.end()) {
        if (const auto* office = the<ConfigData>().data.cfg_office.find(country->officeLimit))
            terms = TEXT("官職>{1}", office->name) + "   ";
        if (country->levelLimit) terms += TEXT("等級>{1}級", country->levelLimit);
    }
    ui.label("Text_limit").setText(terms.empty() ? "" : TEXT("申請條件：") + terms);
}

void DlgCountryApplyMsg::apply() {
    const auto message = ui.field("tf_msg").text();
    if (utf8len(message) > countries::longestMessage)
        return showTextTip(TEXT("申請消息請不要超過{1}字", countries::longestMessage), palette("red"));
    if (holdsRefusedSigns(message)) return;
    const auto counted = [](const Json& application) {
        showTextTip(TEXT("申請消息已發送"));
        the<Countries>().applied = from<CountryApplicant>(application);
    };
    claim({"Country@apply", to, message},
          {.counted = latest<CountryApplicant>(counted), .shown = [this](const Json&) { onClose(); }});
}

// ---- To a member

void DlgCountryApplyMsg::drawMember() const {
    const auto* member = the<Countries>().member(to);
    ui["pnl_desc"].removeChildren();
    UICommon::createRichTextCenter(
        ui["pnl_desc"], TEXT_RTE(TEXT("<1>確定給 <2>{1} <3>發放積分嗎？"),
                                 {palette("ink"), palette("wine"), palette("ink")}, 24, {member ? member->uname : ""}));
}

// Only whole points, as the server counts them.
void DlgCountryApplyMsg::give() {
    const auto typed = tonum(ui.field("tf_msg").text());
    const int points = typed == std::floor(typed) ? fit<int>(typed) : 0;
    const auto* member = the<Countries>().member(to);
    if (points <= 0 || points > the<Countries>().mine.country.point)
        return the<SceneMain>().showDialogAlert(TEXT("請輸入正確的數值"));
    if (member && points > countries::pointsOfMember - member->point)
        return the<SceneMain>().showDialogAlert(TEXT("每人最多被發200積分"));
    const auto counted = [to = to, points](const Json&) {
        showTextTip(TEXT("積分發放成功"));
        the<Countries>().givePoints(to, points);
    };
    claim({"Country@givePoint", to, points}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
