#include "DlgCityInfo.h"

#include <algorithm>

#include "cityOf.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/wishes.h"
#include "game/store/Generals.h"
#include "game/store/RoomState.h"
#include "game/store/healing.h"
#include "game/store/marches.h"
#include "game/store/names.h"
#include "game/store/news.h"
#include "game/troops/DlgTroops.h"
#include "tables/cities.h"

namespace {
constexpr int columns = 6;

// What is worked on, until it ends.
void showWork(Widget& slot, const char* effect, int64_t end) {
    slot.removeChildren();
    const auto left = the<TimeUtils>().secondsUntil(end);
    if (!left) return;
    UICommon::addEffectFile(effect);
    auto& work = slot.add(make<Armature>(effect));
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
    from.ask({"City@getBuildInfo"}, [](const Json& cities) { the<SceneMain>().showDialog<DlgCityInfo>(cities); });
}

void DlgCityInfo::onCreate() {
    if (!build("DlgCityInfo.csb")) return;
    on("btn_build", [this] { show(buildings); });
    on("btn_arm", [this] { show(army); });
    on("btn_dissolve", [this] { askToDismiss(); });
    hear([this](const GarrisonChanged&) { count(); });
    hear([this](const CityChanged&) { count(); });
}

void DlgCityInfo::onShow(const Json& summaries) {
    cities = summariesOf(summaries);
    count();
    show(buildings);
    ui.scroll("scv_city").jumpToTop();
}

void DlgCityInfo::onShow() {
    count();
    draw();
}

void DlgCityInfo::show(Tab next) {
    tab = next;
    setButtonPicture(ui.button("btn_build"), 1284 + tab);
    setButtonPicture(ui.button("btn_arm"), 1287 - tab);
    drawHeads();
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
    fillList(ui.scroll("scv_city"), "DlgCityItem.csb", int(cities.size()), [this](const Ui& row, int index) {
        const auto& city = tab == buildings ? cities[size_t(index)] : forces[size_t(index)].city;
        row["Image_1"].setVisible(index % 2 == 0);
        row.label("Text_city").setText(cityName(city.cid));
        tab == buildings ? drawBuildings(row, city) : drawArmy(row, forces[size_t(index)]);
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
    showWork(row["pnl_effect1"], "super_hammer", city.upCity);
}

void DlgCityInfo::drawArmy(const Ui& row, const Force& force) const {
    const auto& user = the<RoomState>();
    const auto* config = user.getCfgCityInfoByCid(force.city.cid);
    std::vector<std::string> texts = {user.getCityReserve(force.reserve, config ? config->type : 0),
                                      std::to_string(force.generals), std::to_string(force.soldiers),
                                      inAnHour(force.city.reserveSpeed)};
    if (hasSurgeons()) texts.insert(texts.begin() + 1, textForm(force.city.hurtArmy / 100));
    setColumns(row, "Text_column", texts, firstColumn, lastColumn);
    constexpr int64_t always = 1LL << 40;
    showWork(row["pnl_effect"], "evil_crisis", force.threatened ? always : 0);
    row["pnl_effect1"].removeChildren();
}

// ---- The army

DlgCityInfo::Force DlgCityInfo::forceOf(const CityBuildInfo& city, bool threatened) {
    Force force{city, threatened, 0, 0, cityOf(city.cid).reserve};
    for (const auto* general : the<Generals>().getGeneralsByUcid(city.cid)) {
        ++force.generals;
        force.soldiers += general->armynum;
    }
    return force;
}

void DlgCityInfo::count() {
    const auto threatened = threatenedCities();
    forces.clear();
    int64_t all = 0;
    for (const auto& city : cities) {
        forces.push_back(forceOf(city, threatened.contains(city.cid)));
        all += forces.back().reserve + forces.back().soldiers;
    }
    std::ranges::sort(forces, {}, [](const Force& force) {
        return std::tuple(!force.threatened, -force.generals, -force.reserve, force.city.cid);
    });
    ui.label("lb_cityNum").setText(std::to_string(all));
    UICommon::setUIsleftPos2({&ui["Text_cityTip"], &ui["lb_cityNum"]}, 4);
    if (tab == army) draw();
}

// ---- What a tap does

bool DlgCityInfo::isHeld(int cid) const {
    const bool held = the<RoleState>().isMyCityTeam(cityOf(cid).camp);
    if (!held) showTextTip(TEXT("當前城池不再屬於您"));
    return held;
}

void DlgCityInfo::enter(int cid) {
    if (const auto battle = cityOf(cid).battleId) return void(tell(WatchBattle{.id = battle, .live = true}));
    if (isHeld(cid)) tell(EnterCity{.cid = cid, .managing = true});
}

void DlgCityInfo::openGarrison(int cid) {
    if (!isHeld(cid)) return;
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
