#include "DlgCountriesList.h"

#include "DlgCountriesApply.h"
#include "DlgCountryChooseCabinet.h"
#include "DlgCountryFpManager.h"
#include "DlgCountryTag.h"
#include "core/BtnClickActions.h"
#include "core/pictures.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/store/Countries.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/countries.h"
#include "game/store/formulas/offices.h"
#include "game/store/news.h"
#include "game/store/words/consorts.h"

namespace {
enum Row { country, emperor, consorts, cabinet, people, firstEmperor };

bool anyReigns() { return std::ranges::count(the<Countries>().all, offices::emperor, &CountryRecord::office); }

std::string saidOf(const std::vector<TagCount>& tally) {
    const auto* tag = the<ConfigData>().data.cfg_country_tag.find(countries::mostGiven(tally));
    return tag ? TEXT("世人評價：{1}", tag->tag) : "";
}
}  // namespace

void DlgCountriesList::fetch(const Screen& screen, const Act& then) {
    screen.ask({"Country@getCountryList"}, [&screen, then](const Json& list) {
        the<Countries>().initAll(list);
        const auto* empire = the<Countries>().empire();
        screen.ask({"Country@getKingList", empire ? empire->id : 0}, [then](const Json& emperors) {
            the<Countries>().initEmperors(emperors);
            then();
        });
    });
}

void DlgCountriesList::open(const Screen& opener) {
    fetch(opener, [] { the<SceneMain>().showDialogNow<DlgCountriesList>(); });
}

void DlgCountriesList::onCreate() {
    on("btn_intro", [] { the<SceneMain>().showDialog<DlgHelp>("DlgNationSelect"); });
    on("btn_apply", [this] { act(); });
    reign.clear();
    hear([this](const NewReign&) { fetch(*this, [this] { askForHarem(); }); });
    hear([](const CountryOffer&) { return !the<SceneMain>().findDialog<DlgCountriesApply>(); });
}

void DlgCountriesList::askForHarem() const {
    if (anyReigns()) ask({"Country@getConcubines"}, [](const Json& harem) { the<Countries>().initHarem(harem); });
}

void DlgCountriesList::onShow() {
    askForHarem();
    ui.scroll("scv_reign").jumpToTop();
    ui.scroll("scv_vassal").jumpToTop();
}

void DlgCountriesList::draw() {
    buildReign();
    drawReign();
    drawConsorts();
    drawVassals();
    drawMain();
}

// ---- The emperor's country

void DlgCountriesList::buildReign() {
    const size_t rows = firstEmperor + std::max<size_t>(the<Countries>().emperors.size(), 1);
    if (reign.size() == rows) return;
    auto& list = ui.scroll("scv_reign");
    list.removeChildren();
    reign.clear();
    const auto row = loadItem("DlgCountriesListItem.csb"), harem = loadItem("DlgCountriesListItemFp.csb");
    list.setInner({list.width(), float(rows) * row->height()});
    for (size_t i = 0; i < rows; ++i) {
        auto& added = list.add(cloneOf(i == consorts ? *harem : *row));
        added.setAnchor({});
        added.setPosition({0, list.inner().height - float(i + 1) * row->height()});
        reign.emplace_back(added);
    }
    reign[consorts].on("btn_record", [this] {
        ask({"Country@getConcubinesEvent"},
            [](const Json& events) { the<SceneMain>().showDialog<DlgCountryFpManager>(events); });
    });
    reign[emperor].on("btn_comment", [this] { judge(); });
}

void DlgCountriesList::drawReign() {
    const auto* empire = the<Countries>().empire();
    const auto& emperors = the<Countries>().emperors;
    const auto draw = [this, empire](Row row, const std::string& label, const std::string& value) {
        reign[row].label("Text_label").setText(label);
        reign[row].label("Text_value").setText(empire ? value : "");
    };
    draw(country, TEXT("國家"), empire ? empire->name : "");
    draw(cabinet, TEXT("內閣人數"), empire ? TEXT("{1}人", empire->cabinet) : "");
    draw(people, TEXT("國民人數"), empire ? TEXT("{1}人", empire->people) : "");

    const auto drawEmperor = [](const Ui& row, const std::string& name, const std::string& said) {
        row["pnl_fact"].hide();
        row["pnl_emperor"].show();
        row.label("Text_uname").setText(name);
        row.label("Text_uname").setY(said.empty() ? row["pnl_emperor"].height() / 2 : 48);
        row.label("Text_tag").setText(said);
    };
    reign[emperor].label("Text_label").setText(TEXT("當朝皇帝"));
    drawEmperor(reign[emperor], empire ? empire->uname : "",
                empire ? saidOf(the<Countries>().reputation[empire->uid]) : "");
    reign[emperor]["btn_comment"].setVisible(empire != nullptr);

    reign[firstEmperor].label("Text_label").setText(TEXT("歷任帝王"));
    for (size_t i = 0; i < emperors.size(); ++i)
        drawEmperor(reign[firstEmperor + i], TEXT("第{1}任:{2}", i + 1, emperors[i].uname), saidOf(emperors[i].tag));
}

void DlgCountriesList::judge() {
    ask({"Country@getEmperorTag"},
        [](const Json& tags) { the<SceneMain>().showDialog<DlgCountryTag>(from<EmperorTags>(tags)); });
}

// Only an emperor has consorts.
void DlgCountriesList::drawConsorts() {
    const bool reigns = anyReigns();
    std::vector<std::string> titles;
    for (const auto& consort : the<Countries>().harem.info)
        if (reigns) titles.push_back(consortTitle(consort.uname));
    reign[consorts]["btn_record"].setVisible(reigns);
    for (size_t i = 0; i < countries::mostConsorts; ++i)
        reign[consorts].label("Text_name" + std::to_string(i + 1)).setText(i < titles.size() ? titles[i] : "");
    if (titles.empty()) reign[consorts].label("Text_name1").setText(TEXT("尚無妃嬪"));
    const bool inOneLine = titles.size() <= 2;
    for (const auto* label : {"Text_name1", "Text_name2"}) reign[consorts][label].setY(inOneLine ? 36 : 50);
}

// ---- The others

void DlgCountriesList::drawVassals() {
    constexpr size_t fewest = 3;
    std::vector<CountryRecord> vassals;
    std::ranges::copy_if(the<Countries>().all, std::back_inserter(vassals),
                         [](const auto& country) { return country.type == CountryRecord::kingdom; });
    fillList(ui.scroll("scv_vassal"), "DlgCountriesListItem.csb", int(std::max(vassals.size(), fewest)),
             [vassals](const Ui& row, int index) {
                 const bool blank = size_t(index) >= vassals.size();
                 row["pnl_fact"].hide();
                 row["pnl_vassal"].setVisible(!blank);
                 if (blank) return;
                 const auto& country = vassals[size_t(index)];
                 row.label("Text_name").setText(country.name);
                 row.label("Text_king").setText(country.uname);
                 row.label("Text_cabinet").setText(std::to_string(country.cabinet));
                 row.label("Text_people").setText(std::to_string(country.people));
                 row.label("Text_times").setText(std::to_string(country.winTimes));
             });
}

// ---- The player's own way

void DlgCountriesList::drawMain() {
    const auto& mine = the<Countries>().mine;
    const bool reigns = mine.country.type == CountryRecord::empire && mine.member.position == CountryMember::ruler;
    auto& button = ui.button("btn_apply");
    setButtonPicture(button, the<Countries>().belongs() ? 1318 : 1317);
    if (reigns) button.setPictures(buttonPicture(1318, "_2"), buttonPicture(1318, "_2"), buttonPicture(1318, "_2"));
    button.setEnabled(!reigns);
    BtnClickActions::showDot(ui["img_tipc"], the<Countries>().newInvitation);
}

void DlgCountriesList::act() {
    the<Countries>().newInvitation = false;
    drawMain();
    const auto& mine = the<Countries>().mine;
    if (!the<Countries>().belongs()) return join();
    if (mine.member.position == CountryMember::ruler) return passThrone();
    the<SceneMain>().showDialogAlertYesNo(TEXT("確定退出這個國家嗎？"), whileShown([this] {
                                              claim({"Country@quit"}, [](const Json&) { the<Countries>().leave(); });
                                          }));
}

void DlgCountriesList::join() {
    ask({"Country@getMyEmployList"}, [this](const Json& invitations) {
        the<Countries>().invitations = from<std::vector<CountryInvitation>>(invitations);
        ask({"Country@getMyApply"}, [](const Json& application) {
            the<Countries>().applied = from<CountryApplicant>(application);
            the<SceneMain>().showDialog<DlgCountriesApply>(DlgCountriesApply::joining);
        });
    });
}

void DlgCountriesList::passThrone() {
    ask({"Country@getMember", the<Countries>().mine.country.id}, [](const Json& members) {
        the<Countries>().initMembers(members);
        the<DlgCountryChooseCabinet>().passThrone();
    });
}
