#include "DlgPlayerDetail.h"

#include <algorithm>

#include "DlgChangeName.h"
#include "DlgPreviousLevel.h"
#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "core/toast.h"
#include "experience.h"
#include "game/countries/DlgCountriesList.h"
#include "game/countries/DlgCountryManage.h"
#include "game/countries/DlgNationSelect.h"
#include "game/looks/DlgPlayerChangeCity.h"
#include "game/looks/DlgPlayerChangeImg.h"
#include "game/offices/DlgOffice.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/goods.h"
#include "game/scene/officePicture.h"
#include "game/scene/rewards.h"
#include "game/store/Countries.h"
#include "game/store/OfficeGifts.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"
#include "officeRules.h"

void DlgPlayerDetail::open(const Screen& view) {
    view.ask({"Country@getMyCountry"}, [&view](const Json& mine) {
        the<Countries>().initMine(mine);
        view.ask({"Country@getCountryList"}, [](const Json& all) {
            the<Countries>().initAll(all);
            the<SceneMain>().showDialogNow<DlgPlayerDetail>();
        });
    });
}

void DlgPlayerDetail::onCreate() {
    on("btn_change", [] { the<SceneMain>().showDialog<DlgChangeName>(); });
    on("btn_previous", [] { the<SceneMain>().showDialog<DlgPreviousLevel>(); });
    on("btn_myImg", [this] { DlgPlayerChangeImg::open(*this); });
    on("btn_myCity", [this] { DlgPlayerChangeCity::open(*this); });
    on("btn_office", [this] { DlgOffice::open(*this); });
    on("btn_get", [this] { fetchAward(); });
    on("btn_country", [this] { DlgCountriesList::open(*this); });
    on("btn_cmanage", [this] { DlgCountryManage::open(*this); });
    on("btn_Nation", [this] { openNation(); });
    on("btn_cabinet", [] {});
    const auto turnTip = [this] { ui["img_tip"].setVisible(!ui["img_tip"].visible()); };
    for (const auto* part : {"Image_3", "pbr_exp", "img_tip"}) on(part, turnTip);
    hear([](const CountryApplication&) { return true; });  // its red dots show them
    hear([](const CountryOffer&) { return true; });
    hear([this](const NewReign&) {
        ask({"Country@getMyCountry"}, [](const Json& mine) { the<Countries>().initMine(mine); });
    });
    hear([this](const NewDay&) { askAwards(); });
    hear([this](const OfficeChanged&) { askAwards(); });
}

void DlgPlayerDetail::onShow() {
    ui["img_tip"].hide();
    ui.button("btn_get").setEnabled(false);
    askAwards();
}

// ---- Himself and his office

void DlgPlayerDetail::draw() {
    const auto& lord = the<RoleState>().uinfo;
    ui.label("lb_lv").setText("Lv" + std::to_string(lord.level));
    ui.label("lb_name").setText(lord.uname);
    ui.label("lb_uid").setText(std::to_string(lord.uid));
    ui.label("lb_join").setText(std::to_string(lord.gameTimes));
    ui.label("lb_success").setText(std::to_string(lord.winTimes));
    ui.image("img_role").setPicture(lordPicture(lord.force));
    ui.image("img_back").setPicture(lordLand(lord.force));

    const bool wasSentDown = earnedLevel(lord.level, lord.exp) > lord.level;
    ui["pnl_exp"].setVisible(!wasSentDown);
    ui["btn_previous"].setVisible(wasSentDown);
    drawExperience(ui, lord.level, lord.exp);
    if (const auto* office = the<ConfigData>().data.cfg_office.find(lord.office)) drawOffice(lord.office, *office);
    mark("btn_office", the<OfficeGifts>().anyWaits());
    drawCountry();
}

// The points that he has lie between those that he needs to stay and those that
// he needs to rise.
void DlgPlayerDetail::drawOffice(int office, const CfgOffice& brings) {
    constexpr int novice = 2, highestToClimb = 11;
    const int points = the<RoleState>().uinfo.officePoint;
    const bool climbs = office <= highestToClimb, counts = office > novice;
    ui.image("img_office").setPicture(officePicture(office));
    for (const auto* part : {"pnl_officebar", "lb_score", "Text_28"}) ui[part].setVisible(counts);
    ui.label("lb_score").setText(std::to_string(points));
    ui.image("img_officenow").setPicture(officePicture(office == offices::emperor ? office : std::max(office - 1, 1)));
    ui.label("lb_scorenow").setText(std::to_string(climbs ? brings.holdPoint : points));
    for (const auto* part : {"img_officenext", "lb_scorenext"}) ui[part].setVisible(climbs);
    ui.image("img_officenext").setPicture(officePicture(std::min(office + 1, offices::emperor)));
    ui.label("lb_scorenext").setText(std::to_string(brings.upPoint));
    const int way = brings.upPoint - brings.holdPoint;
    ui.bar("bar_score")
        .setPercent(climbs && counts && way > 0 ? 100.f * float(points - brings.holdPoint) / float(way) : 100);

    ui.label("lb_res").setText("+" + std::to_string(brings.coin) + "%");
    ui.label("lb_gexp").setText("+" + std::to_string(brings.generalExp) + "%");
    UICommon::setUIsleftPos2({&ui["Text_tip1"], &ui["lb_res"]}, 12);
    UICommon::setUIsleftPos2({&ui["Text_tip2"], &ui["lb_gexp"]}, 12);
    drawItem(ui["img_award"], Item::tacticPack, brings.tactic);
    for (const auto* part : {"img_award", "btn_get", "lb_award"}) ui[part].setVisible(brings.tactic > 0);

    auto& rules = ui["pnl_score_info"];
    rules.removeChildren();
    UICommon::createRichText(rules, officeRules(office));
}

// ---- What the office gives

void DlgPlayerDetail::askAwards() {
    ask({"Award@getOfficeAward"},
        [this](const Json& fetched) { ui.button("btn_get").setEnabled(fetched.empty() || !fetched.is_structured()); });
    ask({"Role@getOfficeGift"}, [](const Json& fetched) { the<OfficeGifts>().init(fetched); });
}

void DlgPlayerDetail::fetchAward() {
    const auto counted = [](const Json& reply) {
        const auto award = from<RewardRecord>(reply);
        takeOver({award});
        showTextTip(TEXT("獲得{1}*{2}", itemName(award.itemid), award.amount));
    };
    claim({"Award@fetchOfficeAward"},
          {.counted = counted, .shown = [this](const Json&) { ui.button("btn_get").setEnabled(false); }});
}

// ---- His country

void DlgPlayerDetail::drawCountry() {
    const auto& known = the<Countries>();
    ui.label("lb_country").setText(known.belongs() ? known.mine.country.name : TEXT("無"));
    ui["btn_cmanage"].setVisible(known.belongs());
    ui["btn_Nation"].setVisible(DlgNationSelect::isOwed());
    mark("btn_country", known.newInvitation);
    mark("btn_cmanage", known.newApplicant);
}

void DlgPlayerDetail::mark(const std::string& button, bool waits) const {
    BtnClickActions::showDot(Ui(ui[button])["img_tipc"], waits);
}

// The choice of a country can't be closed: it opens only for players who have one to make.
void DlgPlayerDetail::openNation() {
    ask({"Country@getMyCountry"}, [](const Json& mine) { DlgNationSelect::settle(mine); });
}
