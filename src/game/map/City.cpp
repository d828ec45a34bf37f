#include "City.h"

#include <algorithm>

#include "CampMembers.h"
#include "core/UICommon.h"
#include "core/strings.h"
#include "engine/Armature.h"
#include "engine/Layout.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/healing.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/nobody.h"
#include "game/store/reserves.h"
#include "game/store/tutorial.h"
#include "tables/CityType.h"

namespace {
std::string layoutOf(int type) {
    constexpr const char* layouts[] = {"MapTownship", "MapCity", "MapGate", "MapPalace"};
    return layouts[std::clamp(type, CityType::township, CityType::palace) - CityType::township];
}

// What a gate or the palace looks like, and what burns there.
std::string partOfLuoyang(const CfgCity& city) {
    return city.type == CityType::palace ? "luoyang_c0" : "luoyang_g" + std::to_string(std::max(city.direction, 1));
}

const RoomRole* memberOf(int64_t camp, int position) {
    const auto& lords = the<Lords>();
    const auto members = lords.CampsRole.find(camp);
    if (members == lords.CampsRole.end()) return nullptr;
    const auto uid = members->second.find(position);
    return uid == members->second.end() ? nullptr : lords.rolesInfo.find(uid->second);
}
}  // namespace

City::City(const CfgCity& config, Node& node_city, Node& node_text) : config_city(config) {
    const auto marker = Layout::load("resources/layout/" + layoutOf(config.type) + ".csb");
    parts[0] = marker->child("ground")->shared_from_this();
    parts[1] = marker->child("signs")->shared_from_this();
    ground = Ui(node_city.add(parts[0], -config.y));  // the lower ones stand in front
    signs = Ui(node_text.add(parts[1], -config.y));
    for (const auto& part : parts) part->setPosition(place());
    parts[0]->setName("city" + std::to_string(config.cid));
    signs.label("lb_cityname").setText(TEXT(config.name));
    draw();
}

const RoomCityRecord& City::city_info() const { return cityOf(config_city.cid); }

// From afar the city is larger than the land around it, so that its flag and its name can still be made out.
void City::showWithin(const Rect& seen, float scale) {
    for (const auto& part : parts) part->setScale(std::clamp(.75f / scale, 1.f, 1.5f));
    constexpr Size reach{400, 360};  // around its place, with all signs
    const Vec corner = place() - reach.middle();
    const bool inside = seen.meets({corner.x, corner.y, reach.width, reach.height});
    for (const auto& part : parts) part->setVisible(inside);
}

// ---- The owner

City::Owner City::shownOwner() const {
    const auto& user = the<RoleState>();
    const auto& city = city_info();
    if (!user.hasCamps()) {
        const auto* lord = the<Lords>().getRoleInfo(city.uid);
        if (isGuideRoom() && !user.isSelf(city.uid)) return {TEXT("賊寇"), 2, lord ? lord->outward : 1};
        return lord ? Owner{lord->uname, isGuideRoom() ? 1 : lord->color, lord->outward} : Owner{};
    }
    const bool held = user.isLYC() && config_city.type == CityType::mainCity && city.pos;
    const auto* owner = held ? memberOf(city.camp, city.pos) : the<Lords>().Camps.find(city.camp);
    const auto* leader = memberOf(city.camp, 1);
    if (!owner) return {};
    return {owner->uname, city.camp > 0 ? int(city.camp) : 0, leader && city.camp > 0 ? leader->outward : 1};
}

Color City::flagColor() const { return ConfigColor::getColorById(shownOwner().color).value_or(Color()); }

std::string City::flagLetter() const { return utf8sub(shownOwner().name, 1, 1); }

std::string City::pictureFor(int outward) const {
    if (config_city.type > CityType::mainCity) return partOfLuoyang(config_city) + ".png";
    const auto& looks = the<ConfigData>().data.cfg_outward;
    const auto* look = looks.find(outward);
    if (!look) look = looks.find(1);
    const std::string* towns[] = {&look->y1, &look->y2, &look->y3};
    const std::string* cities[] = {&look->c1, &look->c2, &look->c3, &look->c4, &look->c5};
    const auto level = size_t(std::max(city_info().level, 1)) - 1;
    return config_city.type == CityType::township ? *towns[std::min(level, std::size(towns) - 1)]
                                                  : *cities[std::min(level, std::size(cities) - 1)];
}

bool City::draw() {
    const auto& city = city_info();
    const auto owner = shownOwner();
    const bool mine = the<RoleState>().isMyCityTeam(city.camp), owned = city.camp != nobody || isGuideRoom();

    ground.image("view_city").setPicture(pictureFor(owner.outward));
    ground["view_flag"].setVisible(owner.color);
    if (owner.color) ground.image("view_flag").setPicture("flag_" + std::to_string(owner.color) + ".png");
    signs.label("lb_flagname").setText(utf8sub(owner.name, 1, 1));
    signs.label("lb_ownername").setText(owner.name);
    signs["lb_flagname"].setVisible(owned);
    signs["lb_ownername"].setVisible(owned);
    signs.label("lb_cityname").setTextColor(mine ? ConfigColor::COLOR_B_YELLOW : ConfigColor::COLOR_B_WHITE);
    signs.label("lb_ownername").setTextColor(mine ? ConfigColor::COLOR_NAME_SELF : ConfigColor::COLOR_NAME_NORMAL);
    signs["img_flag"].setVisible(city.flag);
    drawBattle();
    drawAffairs();
    drawSoldiers();
    const std::pair holder(city.uid, city.camp);
    return std::exchange(drawnOwner, holder) != holder;
}

// ---- What happens there

void City::play(Node& on, const std::string& animation, const std::string& movement) {
    UICommon::addEffectFile(animation);
    on.add(make<Armature>(animation)).play(movement, Loop::forever);
}

// The city burns while it is fought for.
void City::drawBattle() {
    auto &fire = ground.get<Node>("node_fire"), &swords = ground.get<Node>("node_swords");
    const bool battle = city_info().battleId > 0;
    if (battle != fire.children().empty()) return;
    fire.removeChildren();
    swords.removeChildren();
    if (!battle) return;
    if (config_city.type > CityType::mainCity)
        play(fire, "luoyang_fire", partOfLuoyang(config_city));
    else
        play(fire, "a_fire", "c1c2");
    play(swords, "battle1", "Animation1");
}

void City::setShielded(bool shielded) {
    auto& shield = ground.get<Node>("node_shield");
    if (shielded != shield.children().empty()) return;
    shield.removeChildren();
    if (shielded) play(shield, "defense", "Animation1");
}

void City::offer(Offer offer) {
    if (city_info().battleId > 0) offer = Offer::none;
    if (std::exchange(offered, offer) == offer) return;
    auto& icon = ground.image("icon_select");
    icon.stopActions();
    icon.setVisible(offer != Offer::none);
    if (offer == Offer::none) return;
    icon.setPicture(offer == Offer::attack ? "img_292.png" : "img_293.png");
    const Vec place{0, signs["sp_soldierPbBg"].visible() ? -34.f : 0};  // below the reserve
    icon.setPosition(place);
    icon.run(act::forever(act::sequence(act::moveTo(.5f, place + Vec{0, 10}), act::moveTo(.5f, place))));
}

void City::drawAffairs() {
    const auto& user = the<RoleState>();
    const bool governs = user.isEmperor() || user.isWEmperor();
    ground["icon_affairs"].setVisible(governs && the<Cities>().MyGovernments.contains(config_city.cid));
}

// ---- The garrison

std::vector<GeneralRecord*> City::generals() const {
    const auto& user = the<RoleState>();
    auto& generals = the<Generals>();
    const int cid = config_city.cid;
    if (user.in_watch) return {};
    if (user.isAlliance(city_info().uid)) return generals.getAllianceGeneralsByUcid(cid);
    if (!user.isMyCityTeam(city_info().camp)) return {};
    return user.inCampMode() ? generals.getCampGeneralsByUcid(cid, the<ShownMember>().position)
                             : generals.getGeneralsByUcid(cid);
}

std::optional<City::Garrison> City::garrison() const {
    auto& user = the<RoleState>();
    const auto& city = city_info();
    Garrison seen;
    if (user.in_watch || (!user.isMyCityTeam(city.camp) && !user.isAlliance(city.uid))) {
        const auto* scouts = the<Roads>().getDetectedInfo(city.rid, city.cid);
        if (!scouts) return {};
        for (const auto& general : scouts->general) seen.soldiers += general.armynum;
        seen.generals = int(scouts->general.size());
        seen.reserve = scouts->reserve;
        seen.hurt = scouts->hurtArmy;
        return seen;
    }
    const auto standing = generals();
    for (const auto* general : standing) seen.soldiers += general->armynum;
    seen.generals = int(standing.size());
    const int member = user.inCampMode() ? the<ShownMember>().position : 0;
    if (member) {
        const auto* share = the<Cities>().shareOf(city.cid, member);
        if (share) seen.reserve = share->reserve, seen.hurt = share->hurtArmy;
        return seen;
    }
    const auto own = garrisonIn(city.cid);
    seen.reserve = own.reserve;
    seen.hurt = own.hurtArmy;
    if (const auto* shares = user.isLYC() ? nullptr : the<Cities>().CampRoleCity.find(city.cid))
        for (const auto& [position, share] : *shares) {
            seen.reserve += share.reserve;
            seen.hurt += share.hurtArmy;
        }
    return seen;
}

void City::setChosen(bool now) {
    if (std::exchange(chosen, now) == now) return;
    ground["img_ring"].setVisible(now);
    drawSoldiers();
}

void City::drawSoldiers() {
    const auto seen = chosen || city_info().battleId > 0 ? std::nullopt : garrison();
    signs["sp_soldierIconBg"].setVisible(seen && (seen->generals || seen->soldiers));
    signs["sp_soldierPbBg"].setVisible(bool(seen));
    if (!seen) return;
    signs.label("sp_soldierName1").setText(std::to_string(seen->generals));
    signs.label("sp_soldierName2").setText(UICommon::numberFormat(double(seen->soldiers)));
    drawReserve(*seen);
}

// The wounded are shown behind the reserve, as what it could be. Luoyang's cities never run out, its gates have none.
void City::drawReserve(const Garrison& seen) {
    constexpr double inContest = 2'000'000;
    const double limit = the<RoleState>().uinfo.inEmperor == 1 ? inContest : getReserveLimit();
    const auto share = [&](Headcount soldiers) {
        return limit > 0 ? float(std::clamp(soldiers.exact() / limit * 100, 0., 100.)) : 0;
    };
    const bool besieged = the<RoleState>().isLYC();
    signs.label("sp_soldierPbName").setText(the<Cities>().getCityReserve(seen.reserve.whole(), config_city.type));
    signs.bar("sp_soldierPb")
        .setPercent(besieged ? (config_city.type == CityType::mainCity ? 100 : 0) : share(seen.reserve));
    signs["sp_hurtPb"].setVisible(hasSurgeons());
    signs.bar("sp_hurtPb").setPercent(share(seen.reserve + seen.hurt));
}

bool City::isAt(Vec point) const {
    const Vec away = point - place();
    const float reach = config_city.type == CityType::palace ? 2 : 1;
    return std::abs(away.x) < 90 * reach && std::abs(away.y) < 50 * reach;
}
