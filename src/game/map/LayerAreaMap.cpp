#include "LayerAreaMap.h"

#include <algorithm>

#include "core/UICommon.h"
#include "engine/Armature.h"
#include "engine/Layout.h"
#include "engine/Settings.h"
#include "game/scene/SceneMain.h"
#include "game/store/ConfigMap.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

void LayerAreaMap::create(Node& on) {
    removeLayout();
    loadLayout("LayerAreaMap.csb", false);
    on.add(view);
    setBgBack();
    smallMap = {};
    selectCity = 0;
    covered = false;
    camera.create(ui["node_map"], ui.get<Node>("node_cloud"), [this] { viewMoved(); });
    createCity();
    marches.create(ui.get<Node>("node_atkflg"));
    addCloud();
    hearNews();

    auto& map = ui["node_map"];
    map.onTouch([this](Touch phase, const Finger& finger) {
        if (finger.scrolls) select(0);
        if (phase == Touch::ended && !finger.scrolls) onCityClick(camera.under(finger.point));
        camera.touch(phase, finger);
    });
    map.onZoom([this](float times, Vec around) {
        if (!the<UserData>().in_guide) camera.zoom(times, around);
    });
}

void LayerAreaMap::showSmallMap(Node& pnl_draw) {
    smallMap.create(pnl_draw);
    smallMap.drawCities(cityInfos);
    smallMap.drawView(camera.seen());
}

// The land decides how large the map is.
void LayerAreaMap::setBgBack() {
    const auto& user = the<UserData>();
    const std::string land = user.isLYC() && !user.in_watch ? "MapLuoyang" : "MapWorld";
    const auto& picture = ui.get<Node>("node_land").add(Layout::load("resources/layout/" + land + ".csb"));
    ui["node_map"].setSize(picture.size());
    the<ConfigMap>().modification(picture.width(), picture.height());
}

// The player looks at his own cities first.
void LayerAreaMap::createCity() {
    const auto& user = the<UserData>();
    cityInfos.clear();
    Vec sum;
    int counted = 0;
    for (const auto& [cid, city] : user.citysInfo) {
        const auto* config = user.getCfgCityInfoByCid(cid);
        if (!config) continue;
        const auto& marker =
            cityInfos.try_emplace(cid, *config, ui.get<Node>("node_city"), ui.get<Node>("node_text")).first->second;
        if (!user.isMyCityTeam(city.camp) || (user.isLYC() && !(user.isSelfPos(city.pos) && config->type == 2)))
            continue;
        sum = sum + marker.place();
        ++counted;
    }
    camera.centreOn(counted ? sum * (1 / float(counted)) : ui["node_map"].size().middle());
}

void LayerAreaMap::addCloud() {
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
    hear([this](const Scouted& city) { updateSoldier(city.cid); });
    hear([this](const AffairsChanged& city) {
        if (const auto marker = cityInfos.find(city.cid); marker != cityInfos.end())
            marker->second.checkCityGovernment();
    });
    const auto updateAll = [this] {
        for (auto& [cid, city] : cityInfos) city.draw();
        smallMap.drawCities(cityInfos);
    };
    hear([=](const LordJoined&) { updateAll(); });
    hear([=](const CampJoined&) { updateAll(); });
    hear([=](const AllianceChanged&) { updateAll(); });
    hear([this](const OfficeChanged&) {  // the higher ones know of the wounded
        for (auto& [cid, city] : cityInfos) city.updateSoldier();
    });
    const auto updateMarch = [this](const MarchRecord& march) {
        marches.draw(march.cid, march.tarcid);
        updateSoldier(march.cid);
    };
    hear([=](const MarchChanged& news) { updateMarch(news.march); });
    hear([=](const MarchEnded& news) { updateMarch(news.march); });

    hear([this](const CloudsChosen& clouds) { ui.get<Node>("node_cloud").setVisible(clouds.on); });
    hear([this](const CitiesCovered& by) {
        covered = by.covered;
        showCities();
    });
}

void LayerAreaMap::updateCity(int cid) {
    const auto city = cityInfos.find(cid);
    if (city == cityInfos.end() || !city->second.draw()) return;
    marches.drawAround(cid);
    smallMap.drawCities(cityInfos);
}

void LayerAreaMap::updateSoldier(int cid) {
    if (const auto city = cityInfos.find(cid); city != cityInfos.end()) city->second.updateSoldier();
}

// ---- The player's fingers

void LayerAreaMap::viewMoved() {
    showCities();
    const auto seen = camera.seen();
    for (auto& [cid, city] : cityInfos) city.showWithin(seen, camera.scale());
    smallMap.drawView(seen);
}

// From afar the signs couldn't be read.
void LayerAreaMap::showCities() {
    ui.get<Node>("node_city").setVisible(!covered);
    ui.get<Node>("node_text").setVisible(!covered && camera.scale() >= camera.smallest() * 2);
}

void LayerAreaMap::onCityClick(Vec point) {
    const auto hit =
        std::ranges::find_if(cityInfos, [&](const auto& city) { return city.second.checkCollision(point); });
    select(hit == cityInfos.end() ? 0 : hit->first);
}

void LayerAreaMap::select(int cid) {
    selectCity = cid;
    auto& ring = ui["node_select"];
    ring.setVisible(cid);
    if (cid) ring.setPosition(cityInfos.at(cid).place());
}

void LayerAreaMap::centerToCity(int cid, int other) {
    if (!view) return;
    const auto& user = the<UserData>();
    const auto* city = user.getCfgCityInfoByCid(cid);
    const auto* second = other ? user.getCfgCityInfoByCid(other) : city;
    if (city && second) camera.centreOn(Vec{float(city->x + second->x), float(city->y + second->y)} * .5f);
}
