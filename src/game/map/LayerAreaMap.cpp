#include "LayerAreaMap.h"

#include <algorithm>

#include "CampMembers.h"
#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "engine/SecondTap.h"
#include "engine/Settings.h"
#include "events.h"
#include "fog.h"
#include "game/scene/SceneMain.h"
#include "game/scene/lessons.h"
#include "game/store/Cities.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigMap.h"
#include "game/store/news.h"
#include "game/store/records/marches.h"
#include "game/store/tutorial.h"
#include "shields.h"
#include "tables/CityType.h"

namespace {
std::string layoutOfLand() { return the<RoleState>().isLYC() ? "MapLuoyang" : "MapWorld"; }

// The player looks at his own cities first. None if he has none.
std::optional<Vec> home() {
    const auto& user = the<RoleState>();
    Vec sum;
    int counted = 0;
    for (const auto& [cid, city] : the<Cities>().citysInfo) {
        const auto* config = the<Cities>().getCfgCityInfoByCid(cid);
        if (!config || !user.isMyCityTeam(city.camp) ||
            (user.isLYC() && !(user.isSelfPos(city.pos) && config->type == CityType::mainCity)))
            continue;
        sum = sum + Vec{float(config->x), float(config->y)};
        ++counted;
    }
    return counted ? std::optional(sum * (1 / float(counted))) : std::nullopt;
}
}  // namespace

void LayerAreaMap::expect() {
    const auto [width, height] = the<Config>().GAME_SCREEN_SIZE;
    if (const auto middle = home())
        Land::expect(layoutOfLand(), {middle->x - width / 2, middle->y - height / 2, width, height});
}

void LayerAreaMap::onCreate() {
    layLand();
    smallMap = {};
    selectCity = 0;
    shielded = 0;
    covered = false;
    the<ShownMember>().reset();
    camera.create(ui["node_map"], ui.get<Node>("node_cloud"), [this] { viewMoved(); });
    if (!isGuideRoom()) camera.north = land.inTheNorth();
    createCities();
    tick();  // armies that have arrived while the room was loading leave no arrows
    marches.create(ui.get<Node>("node_atkflg"));
    addCloud();
    menu.create();
    choice.create();
    hearNews();
    hearEvents(*this);
    scheduleNode(
        *view, [this] { tick(); }, 1);

    auto& map = ui["node_map"];
    map.onTouch([this](Touch phase, const Finger& finger) {
        if (finger.scrolls) select(0);  // the menu doesn't move with the map
        if (phase == Touch::ended && !finger.scrolls) onCityClick(camera.under(finger.point));
        camera.touch(phase, finger);
    });
    map.onZoom(
        [this](float times, Vec around) {
            select(0);
            camera.zoom(times, around);
        },
        [] { return the<RoleState>().uinfo.guideStep >= tutorialOver; });
}

void LayerAreaMap::showSmallMap(Node& pnl_draw) {
    smallMap.create(pnl_draw);
    smallMap.drawCities(cityInfos);
    smallMap.drawView(camera.seen());
}

// The land decides how large the map is.
void LayerAreaMap::layLand() {
    land.create(ui.get<Node>("node_land"), layoutOfLand());
    ui["node_map"].setSize(land.size());
    the<ConfigMap>().modification(land.size().width, land.size().height);
}

void LayerAreaMap::createCities() {
    const auto& cities = the<Cities>();
    cityInfos.clear();
    for (const auto& [cid, city] : cities.citysInfo)
        if (const auto* config = cities.getCfgCityInfoByCid(cid))
            cityInfos.try_emplace(cid, *config, ui.get<Node>("node_city"), ui.get<Node>("node_text"));
    camera.centreOn(home().value_or(ui["node_map"].size().middle()));
}

void LayerAreaMap::addCloud() {
    if (isGuideRoom()) return layFog(ui["node_map"]);
    auto& clouds = ui.get<Node>("node_cloud");
    clouds.setVisible(Settings::text("cloud") != "0");
    UICommon::addEffectFile("world_cloud");
    for (const auto* drift : {"world_cloud_slow", "world_cloud_fast"}) {
        auto& cloud = clouds.add(make<Armature>("world_cloud"));
        cloud.setPosition(ui["node_map"].size().middle());
        cloud.play(drift, Loop::forever);
    }
}

// ---- News

void LayerAreaMap::hearNews() {
    hear([this](const CityChanged& city) { updateCity(city.cid); });
    hear([this](const GarrisonChanged& city) { updateSoldier(city.cid); });
    hear([this](const Scouted& city) {
        if (city.cid == selectCity) select(0);  // the report tells more than its menu
        updateSoldier(city.cid);
    });
    hear([this](const AffairsChanged& city) {
        const auto marker = cityInfos.find(city.cid);
        if (marker == cityInfos.end()) return;
        marker->second.drawAffairs();
        if (city.cid == selectCity) drawMenu();
    });
    const auto updateAll = [this] {
        for (auto& [cid, city] : cityInfos) city.draw();
        smallMap.drawCities(cityInfos);
        if (selectCity) drawMenu();
        if (choice.runs()) choice.refresh();
    };
    hear([=](const LordJoined&) { updateAll(); });
    hear([=](const CampJoined&) { updateAll(); });
    hear([=](const AllianceChanged&) { updateAll(); });
    const auto updateSoldiers = [this] {
        for (auto& [cid, city] : cityInfos) city.drawSoldiers();
        if (selectCity) drawMenu();
    };
    hear([=](const OfficeChanged&) { updateSoldiers(); });  // the higher ones know of the wounded
    hear([=](const ShownMemberChanged&) { updateSoldiers(); });
    const auto updateMarch = [this](const MarchRecord& march) {
        marches.draw(march.cid, march.tarcid);
        updateSoldier(march.cid);
    };
    hear([=](const MarchChanged& news) { updateMarch(news.march); });
    hear([=](const MarchEnded& news) { updateMarch(news.march); });

    hear([this](const ChooseTarget& wish) {
        select(0);
        choice.begin(wish);
        if (choice.runs()) centreOn(choice.middle());
    });
    hear([this](const TargetChosen&) { choice.end(); });

    hear([this](const Lesson& lesson) {
        const auto& cities = lesson.cities;
        if (cities.empty()) return;
        centerToCity(cities.front(), cities.size() > 1 ? cities.back() : 0);
        setMapMovable(false);
    });
    hear([this](const LessonsOver&) { setMapMovable(true); });
    hear([this](const CloudsChosen& clouds) { ui.get<Node>("node_cloud").setVisible(clouds.on); });
    hear([this](const CitiesCovered& by) {
        covered = by.covered;
        showCities();
    });
}

void LayerAreaMap::updateCity(int cid) {
    const auto city = cityInfos.find(cid);
    if (city == cityInfos.end()) return;
    const bool fell = city->second.draw();
    if (cid == selectCity) city->second.city_info().battleId > 0 ? select(0) : drawMenu();
    if (choice.runs()) choice.refresh();
    if (!fell) return;
    marches.drawAround(cid);
    smallMap.drawCities(cityInfos);
}

void LayerAreaMap::updateSoldier(int cid) {
    const auto city = cityInfos.find(cid);
    if (city == cityInfos.end()) return;
    city->second.drawSoldiers();
    if (cid == selectCity) drawMenu();
}

void LayerAreaMap::tick() {
    clock.tick();
    const int now = shieldedType(the<TimeUtils>().getUnixTimeStamp());
    if (std::exchange(shielded, now) == now) return;
    for (auto& [cid, city] : cityInfos) {
        const int type = city.config_city.type;
        city.setShielded(type > CityType::township && type <= now);
    }
}

// ---- The player's fingers

void LayerAreaMap::viewMoved() {
    showCities();
    const auto seen = camera.seen();
    land.follow(seen);
    for (auto& [cid, city] : cityInfos) city.showWithin(seen, camera.scale());
    smallMap.drawView(seen);
}

// From afar the signs couldn't be read.
void LayerAreaMap::showCities() {
    const float readable = std::min(camera.smallest() * 2, .7f);
    ui.get<Node>("node_city").setVisible(!covered);
    ui.get<Node>("node_menu").setVisible(!covered && selectCity);
    ui.get<Node>("node_text").setVisible(!covered && camera.scale() >= readable);
}

// The nearest one, as some stand close together.
City* LayerAreaMap::cityAt(Vec point) {
    City* nearest = nullptr;
    for (auto& [cid, city] : cityInfos) {
        if (!city.isAt(point) || isInFog(cid)) continue;
        if (!nearest || (city.place() - point).length() < (nearest->place() - point).length()) nearest = &city;
    }
    return nearest;
}

void LayerAreaMap::onCityClick(Vec point) {
    const auto* city = cityAt(point);
    select(0);
    if (!city) return;
    const int cid = city->config_city.cid;
    const auto battle = city->city_info().battleId;
    the<Musicplay>().playEffect("city");
    if (choice.runs())
        choice.choose(cid);
    else if (battle > 0)
        tell(WatchBattle{.id = battle, .live = true});
    else
        select(cid);
}

void LayerAreaMap::select(int cid) {
    const int former = std::exchange(selectCity, cid);
    if (former) cityInfos.at(former).setChosen(false);
    menu.close();
    showCities();
    if (!cid) return;
    cityInfos.at(cid).setChosen(true);
    drawMenu();
    tell(StepDone{});
}

// If there is no room for the menu, the map moves. A hasty second tap would then hit another city.
void LayerAreaMap::drawMenu() {
    const auto& city = cityInfos.at(selectCity);
    const auto draw = [&] { return menu.draw(city, ui["node_map"].toParent() * city.place()); };
    if (draw()) return;
    camera.centreOn(city.place());
    SecondTap::targetMoved();
    menu.close();
    draw();
}

void LayerAreaMap::centerToCity(int cid, int other) {
    if (!view) return;
    const auto& cities = the<Cities>();
    const auto* city = cities.getCfgCityInfoByCid(cid);
    const auto* second = other ? cities.getCfgCityInfoByCid(other) : city;
    if (!city || !second) return;
    centreOn(Vec{float(city->x + second->x), float(city->y + second->y)} * .5f);
}

// The chosen city's menu stands on the screen and would stay behind.
void LayerAreaMap::centreOn(Vec point) {
    select(0);
    camera.centreOn(point);
}
