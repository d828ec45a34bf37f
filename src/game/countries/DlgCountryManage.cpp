#include "DlgCountryManage.h"

#include "DlgCountriesApply.h"
#include "DlgCountryApplyMsg.h"
#include "DlgCountryChooseCabinet.h"
#include "core/BtnClickActions.h"
#include "core/TimeUtils.h"
#include "core/tell.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/tabs.h"
#include "game/scene/underline.h"
#include "game/scene/wishes.h"
#include "game/store/Countries.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/countries.h"
#include "game/store/formulas/offices.h"
#include "game/store/news.h"

namespace {
constexpr int onPage = 8;

const std::vector<NamedTab> tabs = {{"btn_cabinet", "pnl_cabinet", "countries/cabinet"},
                                    {"btn_nations", "pnl_nations", "countries/citizens"},
                                    {"btn_country_task", "pnl_task", "countries/task"},
                                    {"btn_feipin", "pnl_feipin", "countries/harem"}};

const CountryRecord& country() { return the<Countries>().mine.country; }
const CountryMember& myself() { return the<Countries>().mine.member; }
bool rules() { return myself().position == CountryMember::ruler; }
bool reigns() { return country().type == CountryRecord::empire && the<RoleState>().uinfo.office == offices::emperor; }
bool leads() { return myself().position <= CountryMember::minister; }

CountryMember ruler() {
    const auto rulers = the<Countries>().membersAt(CountryMember::ruler);
    return rulers.empty() ? CountryMember() : rulers.front();
}

bool givesPoints() { return country().type == CountryRecord::empire && rules(); }
bool canGetPoints(const CountryMember& member) {
    return country().point > 0 && member.point < countries::pointsOfMember;
}
}  // namespace

void DlgCountryManage::open(const Screen& opener) {
    opener.ask({"Country@getMember", country().id}, [](const Json& reply) {
        if (!the<Countries>().belongs()) return;  // he has left it meanwhile
        the<Countries>().initMembers(reply);
        const auto members = from<std::vector<CountryMember>>(reply);
        the<SceneMain>().showDialogNow<DlgCountryManage>(members.empty() ? 0 : members.front().uid);
    });
}

void DlgCountryManage::onCreate() {
    for (const auto& tab : tabs)
        on(tab.button, [this, tab] {
            chooseTab(ui, tabs, tab.button);
            markApplicants();
        });
    on("img_role", [this] { showMember(ruler().uid); });
    on("btn_point", [] { the<SceneMain>().showDialog<DlgCountryApplyMsg>(DlgCountryApplyMsg::giving, ruler().uid); });
    on("btn_rule", [] { the<SceneMain>().showDialog<DlgHelp>("CountryPoint"); });
    on("btn_ApplyList", [this] { review(); });
    on("btn_addFriend", [this] { inviteFriend(); });
    affairs.create();
    harem.create();
    hear([](const CountryApplication&) { return !the<SceneMain>().findDialog<DlgCountriesApply>(); });
    hear([this](const NewDay&) { load(); });
    hear([this](const NewReign&) { lookAgain(); });
}

void DlgCountryManage::onShow(int64_t first) {
    page = 1;
    chooseTab(ui, tabs, "btn_cabinet");
    ui.scroll("scv_cabinet").jumpToTop();
    affairs.load(first);
    load();
}

void DlgCountryManage::load() const {
    affairs.ask();
    if (reigns()) harem.load();
}

// After a new emperor's coronation: other countries have lost a seat, and the former emperor his throne.
void DlgCountryManage::lookAgain() const {
    ask({"Country@getMyCountry"}, [this](const Json& mine) {
        the<Countries>().initMine(mine);
        if (!the<Countries>().belongs()) return;
        ask({"Country@getMember", country().id}, [this](const Json& members) {
            the<Countries>().initMembers(members);
            load();
        });
    });
}

void DlgCountryManage::draw() {
    if (!the<Countries>().belongs()) return onClose();
    if (ui["pnl_feipin"].visible() && !reigns()) chooseTab(ui, tabs, "btn_cabinet");
    ui["btn_ApplyList"].setVisible(leads());
    ui["btn_addFriend"].setVisible(leads());
    for (const auto* ofEmperor : {"btn_feipin", "Text_leftTip", "Text_left"}) ui[ofEmperor].setVisible(reigns());
    markApplicants();
    drawRuler();
    drawCabinet();
    drawCitizens();
    affairs.draw();
    harem.draw();
}

void DlgCountryManage::showMember(int64_t uid) { tell(ShowLord{*this, uid}); }

// ---- The ruler

void DlgCountryManage::drawRuler() {
    const auto shown = ruler();
    const bool empire = country().type == CountryRecord::empire;
    ui.image("img_country").setPicture(empire ? "resources/countries/empire.png" : "resources/countries/kingdom.png");
    ui.image("img_role").setPicture(lordFace(shown.force));
    ui.label("Text_name").setText(shown.uname);
    ui.label("Text_officePoint").setText(std::to_string(shown.officePoint));
    ui.label("Text_left").setText(std::to_string(country().point));
    ui.button("btn_point").setVisible(givesPoints());
    ui.button("btn_point").setEnabled(canGetPoints(shown));
}

// ---- The cabinet

void DlgCountryManage::drawCabinet() {
    const auto ministers = the<Countries>().membersAt(CountryMember::minister);
    const int count = int(ministers.size());
    const bool hasSeat = rules() && count < country().cabinetMax;
    ui.label("Text_cabinet").setText(std::to_string(count));
    ui.label("Text_cabinetMax").setText(std::to_string(country().cabinetMax));
    ui["pnl_cabinet"].child("lb_none")->setVisible(!count && !hasSeat);
    fillList(ui.scroll("scv_cabinet"), "DlgCountryCabinetItem.csb", count + hasSeat,
             [this, ministers](const Ui& cell, int index) {
                 const bool taken = size_t(index) < ministers.size();
                 cell["pnl_member"].setVisible(taken);
                 cell["pnl_add"].setVisible(!taken);
                 cell.on("pnl_add", [] { the<DlgCountryChooseCabinet>().promote(); });
                 if (taken) drawMinister(cell, ministers[size_t(index)]);
             });
}

void DlgCountryManage::drawMinister(const Ui& cell, const CountryMember& minister) {
    cell.label("Text_name").setText(minister.uname);
    cell.label("Text_officePoint").setText(std::to_string(minister.officePoint));
    cell.image("img_role").setPicture(lordFace(minister.force));
    cell["btn_revoke"].setVisible(rules());
    cell.on("img_role", [this, uid = minister.uid] { showMember(uid); });
    cell.on("btn_point",
            [uid = minister.uid] { the<SceneMain>().showDialog<DlgCountryApplyMsg>(DlgCountryApplyMsg::giving, uid); });
    cell.on("btn_revoke", [this, uid = minister.uid] { revoke(uid); });
    cell.button("btn_point").setVisible(givesPoints());
    cell.button("btn_point").setEnabled(canGetPoints(minister));
}

void DlgCountryManage::revoke(int64_t uid) {
    the<SceneMain>().showDialogAlertYesNo(TEXT("確定罷免此人內閣職位？"), whileShown([this, uid] {
                                              claim({"Country@revoke", uid}, [uid](const Json&) {
                                                  the<Countries>().appoint(uid, CountryMember::citizen);
                                              });
                                          }));
}

// ---- The citizens

void DlgCountryManage::drawCitizens() {
    const auto citizens = the<Countries>().membersAt(CountryMember::citizen);
    const int pages = std::max((int(citizens.size()) + onPage - 1) / onPage, 1);
    page = std::clamp(page, 1, pages);
    ui.label("Text_people").setText(std::to_string(citizens.size()));
    ui.label("Text_peopleMax").setText(std::to_string(country().peopleMax));
    fillList(ui.scroll("scv_nations"), "DlgCountriyNationsItem.csb", onPage + 1,
             [this, citizens](const Ui& row, int index) {
                 const auto at = size_t((page - 1) * onPage + index);
                 row["pnl_member"].setVisible(index < onPage);
                 row["pnl_page"].setVisible(index == onPage);
                 row["img_band"].setVisible(index % 2);
                 row.label("Text_page").setText(std::to_string(page));
                 row.on("btn_last", [this] { turn(-1); });
                 row.on("btn_next", [this] { turn(1); });
                 drawCitizen(row, index < onPage && at < citizens.size() ? citizens[at] : CountryMember());
             });
}

void DlgCountryManage::drawCitizen(const Ui& row, const CountryMember& citizen) {
    const bool there = citizen.uid != 0;
    const auto* office = the<ConfigData>().data.cfg_office.find(citizen.office);
    row.label("Text_name").setText(citizen.uname);
    underline(row.label("Text_name"));
    row.label("Text_office").setText(there && office ? office->name : "");
    row.label("Text_lv").setText(there ? std::to_string(citizen.level) : "");
    row.label("Text_time").setText(there ? TimeUtils::getTimeDateCHN(citizen.joinTs) : "");
    row["btn_expel"].setVisible(there && leads());
    row.on("Text_name", [this, uid = citizen.uid] { showMember(uid); });
    row.on("btn_expel", [this, uid = citizen.uid] { expel(uid); });
    row["Text_name"].setTouchable(there);
}

void DlgCountryManage::turn(int by) {
    page += by;
    drawCitizens();
}

void DlgCountryManage::expel(int64_t uid) {
    the<SceneMain>().showDialogAlertYesNo(
        TEXT("確定將此人驅逐出國嗎？"), whileShown([this, uid] {
            claim({"Country@expel", uid}, [uid](const Json&) {
                the<Countries>().depart({country().id, uid, CountryMember::citizen, ""});
            });
        }));
}

// ---- Applications and invitations

// Puts dots on the way to the applicants, until the player has looked at them.
void DlgCountryManage::markApplicants() const {
    const bool wait = the<Countries>().newApplicant;
    BtnClickActions::showDot(Ui(ui["btn_nations"])["img_tip"], wait && !ui["pnl_nations"].visible());
    BtnClickActions::showDot(Ui(ui["btn_ApplyList"])["img_tip"], wait);
}

void DlgCountryManage::review() {
    the<Countries>().newApplicant = false;
    markApplicants();
    ask({"Country@getApplyList"}, [](const Json& applicants) {
        the<Countries>().applicants = from<std::vector<CountryApplicant>>(applicants);
        the<SceneMain>().showDialog<DlgCountriesApply>(DlgCountriesApply::reviewing);
    });
}

void DlgCountryManage::inviteFriend() {
    ask({"Friend@getFriendList"}, [](const Json& friends) {
        the<Friends>().initFriends(friends);
        the<DlgCountryChooseCabinet>().naturalize();
    });
}
