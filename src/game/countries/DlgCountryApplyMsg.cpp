#include "DlgCountryApplyMsg.h"

#include "core/UICommon.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/typedText.h"
#include "game/store/ConfigData.h"
#include "game/store/Countries.h"
#include "game/store/formulas/countries.h"

void DlgCountryApplyMsg::onCreate() {
    if (!build("DlgCountryApplyMsg.csb")) return;
    on("btn_yes", [this] { confirm(); });
    on("btn_no", [this] { onClose(); });
    hear([this](const CountriesChanged&) {
        if (giving != the<Countries>().belongs()) onClose();  // the player has come or gone meanwhile
    });
}

void DlgCountryApplyMsg::show(bool toMember) {
    giving = toMember;
    ui.image("img_title").setPicture(giving ? "resources/countries/give.png" : "resources/countries/ask.png");
    ui["pnl_apply"].setVisible(!giving);
    ui["Text_prompt"].setVisible(!giving);
    ui["pnl_point"].setVisible(giving);
    ui.field("tf_msg").setText("");
}

// ---- To a country

void DlgCountryApplyMsg::onShow(const CountryRecord& wanted) {
    country = wanted;
    confirm = [this] { apply(); };
    show(false);
    std::string terms;
    if (const auto* office = the<ConfigData>().data.cfg_office.find(country.officeLimit))
        terms = TEXT("官職>{1}", office->name) + "   ";
    if (country.levelLimit) terms += TEXT("等級>{1}級", country.levelLimit);
    ui.label("Text_limit").setText(terms.empty() ? "" : TEXT("申請條件：") + terms);
}

void DlgCountryApplyMsg::apply() {
    constexpr Color red{255, 0, 0};
    const auto message = ui.field("tf_msg").text();
    if (utf8len(message) > countries::longestMessage)
        return showTextTip(TEXT("申請消息請不要超過{1}字", countries::longestMessage), red);
    if (holdsRefusedSigns(message)) return;
    claim(
        {"Country@apply", country.id, message},
        [](const Json& application) {
            showTextTip(TEXT("申請消息已發送"));
            the<Countries>().applied = from<CountryApplicant>(application);
            tell(CountriesChanged{});
        },
        [this](const Json&) { onClose(); });
}

// ---- To a member

void DlgCountryApplyMsg::onShow(const CountryMember& rewarded) {
    member = rewarded;
    confirm = [this] { give(); };
    show(true);
    constexpr Color ink{58, 36, 25}, red{124, 31, 24};
    ui["pnl_desc"].removeChildren();
    UICommon::createRichTextCenter(
        ui["pnl_desc"], TEXT_RTE(TEXT("<1>確定給 <2>{1} <3>發放積分嗎？"), {ink, red, ink}, 24, {member.uname}));
}

// Only whole points, as the server counts them.
void DlgCountryApplyMsg::give() {
    const auto typed = tonum(ui.field("tf_msg").text());
    const int points = typed == std::floor(typed) ? fit<int>(typed) : 0;
    if (points <= 0 || points > the<Countries>().mine.country.point)
        return the<SceneMain>().showDialogAlert(TEXT("請輸入正確的數值"));
    if (member.point + points > countries::pointsOfMember)
        return the<SceneMain>().showDialogAlert(TEXT("每人最多被發200積分"));
    claim(
        {"Country@givePoint", member.uid, points},
        [uid = member.uid, points](const Json&) {
            showTextTip(TEXT("積分發放成功"));
            the<Countries>().givePoints(uid, points);
        },
        [this](const Json&) { onClose(); });
}
