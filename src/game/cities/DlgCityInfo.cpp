#include "DlgCityInfo.h"

#include <algorithm>

#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/underline.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/healing.h"
#include "game/store/marches.h"
#include "game/store/words/names.h"
#include "game/troops/DlgTroops.h"
#include "tables/cities.h"

namespace {
constexpr int columns = 6;

constexpr struct {
    const char* button;
    int chosen, other;  // pictures
} tabs[] = {{"btn_build", 1284, 1285}, {"btn_arm", 1286, 1287}};

// Shows a running work until it ends. An animation that is already playing goes on.
void showWork(Widget& slot, const std::string& effect, int64_t end) {
    const auto left = the<TimeUtils>().secondsUntil(end);
    const auto name = effect + std::to_string(end);
    if (left && slot.child(name)) return;
    slot.removeChildren();
    if (!left) return;
    UICommon::addEffectFile(effect);
    auto& work = slot.add(make<Armature>(effect));
    work.setName(name);
    work.setScale(.5f);
    work.setPosition(slot.size().middle());
    work.play("Animation1", Loop::forever);
    work.run(act::sequence(act::delay(float(left)), act::removeSelf()));
}

// Spread evenly over what the city's name leaves.
void setColumns(const Ui& ui, const std::string& name, const std::vector<std::string>& texts, float from, float to) {
    const float step = (to - from) / float(texts.size());
    for (int i = 0; i < columns; ++i) {
        auto& column = ui.label(name + std::to_string(i + 1));
        const bool used = i < int(texts.size());
        column.setVisible(used);
        if (!used) continue;
        column.setText(texts[size_t(i)]);
        column.setX(from + step * (float(i) + .5f));
        column.setOpacity(texts[size_t(i)] == "0" ? 110 : 255);
    }
}
constexpr float firstColumn = 190, lastColumn = 930;  // of a row
constexpr float edge = 20;                            // before it
}  // namespace

void DlgCityInfo::open(const Screen& from) {
    the<CitySummaries>().open(from, [] { the<SceneMain>().showDialogNow<DlgCityInfo>(); });
}

void DlgCityInfo::onCreate() {
    on("btn_build", [this] { show(buildings); });
    on("btn_arm", [this] { show(army); });
    on("btn_dissolve", [this] { askToDismiss(); });
    the<CitySummaries>().follow(*this);
}

void DlgCityInfo::onShow(bool again) {
    if (again) return the<CitySummaries>().fetch(*this);
    tab = buildings;
    ui.scroll("scv_city").jumpToTop();
    the<CitySummaries>().refresh(*this);  // a city may have been won while the answer was on its way
}

void DlgCityInfo::show(Tab next) {
    tab = next;
    draw();
}

// ---- The rows

void DlgCityInfo::drawHeads() const {
    std::vector<std::string> heads = {TEXT("空地"), TEXT("民居"),   TEXT("市集"),
                                      TEXT("農田"), TEXT("太守府"), TEXT("建築平均等級")};
    if (tab == army) {
        heads = {TEXT("預備役"), TEXT("駐守武將"), TEXT("武將帶兵"), TEXT("預備役產量")};
        if (hasSurgeons()) heads.insert(heads.begin() + 1, TEXT("傷兵"));
    }
    setColumns(ui, "Text_tip", heads, edge + firstColumn, edge + lastColumn);
}

void DlgCityInfo::draw() {
    for (const auto& [button, chosen, other] : tabs)
        setButtonPicture(ui.button(button), button == tabs[tab].button ? chosen : other);
    drawHeads();

    const auto all = forces();
    int64_t soldiers = 0;
    for (const auto& force : all) soldiers += int64_t(force.reserve) + force.soldiers;
    ui.label("lb_cityNum").setText(std::to_string(soldiers));
    UICommon::setUIsleftPos2({&ui["Text_cityTip"], &ui["lb_cityNum"]}, 4);

    const auto cities = the<CitySummaries>().held();
    fillList(ui.scroll("scv_city"), "DlgCityItem.csb", int(cities.size()), [=, this](const Ui& row, int index) {
        const auto& city = tab == buildings ? cities[size_t(index)] : all[size_t(index)].city;
        row["Image_1"].setVisible(index % 2 == 0);
        row.label("Text_city").setText(cityName(city.cid));
        underline(row.label("Text_city"));
        tab == buildings ? drawBuildings(row, city) : drawArmy(row, all[size_t(index)]);
        row.on("pnl_ui", [this, cid = city.cid] { tab == buildings ? enter(cid) : openGarrison(cid); });
    });
}

void DlgCityInfo::drawBuildings(const Ui& row, const CityBuildInfo& city) const {
    std::vector<std::string> texts;
    for (size_t kind = 0; kind < 4; ++kind) texts.push_back(std::to_string(city.count(kind)));
    texts.push_back(TEXT("{1}級", cityOf(city.cid).level));
    texts.push_back(TEXT("{1}級", oneDecimal(city.averageLv)));
    setColumns(row, "Text_column", texts, firstColumn, lastColumn);
    showWork(row["pnl_effect"], "hammer", city.upRes);
    showWork(row["pnl_effect1"], "super_hammer", cityOf(city.cid).upgradeTs);
}

void DlgCityInfo::drawArmy(const Ui& row, const Force& force) const {
    const auto& cities = the<Cities>();
    const auto* config = cities.getCfgCityInfoByCid(force.city.cid);
    std::vector<std::string> texts = {cities.getCityReserve(force.reserve, config ? config->type : 0),
                                      std::to_string(force.generals), std::to_string(force.soldiers),
                                      inAnHour(force.city.reserveSpeed)};
    if (hasSurgeons()) texts.insert(texts.begin() + 1, textForm(garrisonIn(force.city.cid).hurtArmy.exact()));
    setColumns(row, "Text_column", texts, firstColumn, lastColumn);
    constexpr int64_t always = 1LL << 40;
    showWork(row["pnl_effect"], "evil_crisis", force.threatened ? always : 0);
    row["pnl_effect1"].removeChildren();
}

// ---- The army

std::vector<DlgCityInfo::Force> DlgCityInfo::forces() {
    const auto threatened = threatenedCities();
    std::vector<Force> all;
    for (const auto& city : the<CitySummaries>().held()) {
        auto& force = all.emplace_back(city, threatened.contains(city.cid));
        force.reserve = garrisonIn(city.cid).reserve.whole();
        for (const auto* general : the<Generals>().getGeneralsByUcid(city.cid)) {
            ++force.generals;
            force.soldiers += general->armynum;
        }
    }
    std::ranges::sort(all, {}, [](const Force& force) {
        return std::tuple(!force.threatened, -force.generals, -force.reserve, force.city.cid);
    });
    return all;
}

// ---- What a tap does

void DlgCityInfo::enter(int cid) {
    if (const auto battle = cityOf(cid).battleId) return void(tell(WatchBattle{.id = battle, .live = true}));
    tell(EnterCity{.cid = cid, .managing = true});
}

void DlgCityInfo::openGarrison(int cid) {
    tell(CentreOn{cid});
    the<SceneMain>().showDialog<DlgTroops>(cid, true);
}

void DlgCityInfo::askToDismiss() {
    the<SceneMain>().showQuestion({.title = TEXT("解散城池武將"),
                                   .text = TEXT("確定解散所有城池的武將？"),
                                   .yes = whileShown([this] {
                                       claim({"General@dismissOnCity"},
                                             [](const Json&) { showTextTip(TEXT("解散城池武將成功")); });
                                   })});
}
