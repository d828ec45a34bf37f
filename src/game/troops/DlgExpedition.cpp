#include "DlgExpedition.h"

#include <algorithm>
#include <ctime>

#include "DlgExpeditionList.h"
#include "DlgGeneral.h"
#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/listeners.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/room/roomTime.h"
#include "game/scene/SceneMain.h"
#include "game/scene/generals.h"
#include "game/scene/moveCards.h"
#include "game/scene/wishes.h"
#include "game/store/ConfigData.h"
#include "game/store/UserData.h"
#include "game/store/formulas/marching.h"
#include "game/store/news.h"
#include "garrison.h"
#include "provisions.h"

namespace {
int64_t now() { return the<TimeUtils>().getUnixTimeStamp(); }

// On the player's own clock, to the nearest hour.
int localHour(int utcHour) {
    constexpr int64_t day = 86'400, hour = 3600;
    const auto time = std::time_t(now() / day * day + utcHour * hour + hour / 2);
    std::tm parts{};
    localtime_r(&time, &parts);
    return parts.tm_hour;
}
}  // namespace

void DlgExpedition::onCreate() {
    if (!build("DlgExpedition.csb")) return;
    UICommon::addEffectFile("bright");
    place = moveCards({
        .at = [this](int i) { return formation.gids[size_t(i)]; },
        .swap = [this](int from, int to) { return move(from, to); },
        .tapped = [this](int i) { openGeneral(i); },
        .reach = 60,
    });
    for (int i = 0; i < Formation::places; ++i) {
        addClickEventListener(slot(i)["btn_General"], [this, i] { choose(i); });
        addClickEventListener(slot(i)["btn_canel"], [this, i] {
            formation.put(i, 0);
            refresh();
        });
    }
    on("btn_lineup", [this] {
        lineUp();
        the<UserData>().guideNextStep();
    });
    on("btn_expedition", [this] { send(); });
    on("btn_help1", [this] { ui["img_tip2"].setVisible(!ui["img_tip2"].visible()); });
    on("img_tip2", [this] { ui["img_tip2"].hide(); });

    hear([this](const GarrisonChanged&) { refresh(); });
    hear([this](const CityChanged& city) {
        if (city.cid == cid || city.cid == tarcid) refresh();
    });
    hear([this](const PlayerChanged&) { drawCosts(); });
    scheduleNode(
        *view, [this] { drawCosts(); }, 1);  // the night begins and ends
}

void DlgExpedition::onShow(int from, int to, int away) {
    cid = from;
    tarcid = to;
    steps = away;
    ui["img_tip2"].hide();
    ui.label("Text_graintimeTip")
        .setText(TEXT("每日{1}時至{2}時攻擊其他君主，糧草消耗十倍", localHour(16), localHour(0)));
    lineUp();
}

Ui DlgExpedition::slot(int i) const { return Ui(ui["slot" + std::to_string(i + 1)]); }

// ---- Who marches

bool DlgExpedition::canMarch(const GeneralRecord& general) const {
    return general.armynum && general.cid == cid && !general.teamid;
}

void DlgExpedition::lineUp() {
    constexpr int opensSubstitutes = 4;  // an office
    auto& user = the<UserData>();
    std::vector<int> garrison;
    for (const auto* general : user.getGeneralsByUcid(cid))
        if (canMarch(*general)) garrison.push_back(general->gid);
    formation.hasSubstitutes = user.uinfo.office >= opensSubstitutes;
    formation.lineUp(garrison);
    refresh();

    float wait = 0;
    for (int i = 0; i < Formation::places; ++i) {
        if (!formation.gids[size_t(i)]) continue;
        auto& card = slot(i)["pnl_node"];
        auto& light = card.add(make<Armature>("bright"));
        light.setPosition(card.size().middle());
        light.hide();
        light.onEnd([&light](const std::string&) { light.remove(); });
        light.run(
            act::sequence(act::delay(wait += .06f), act::show(), act::call([&light] { light.play(0, Loop::once); })));
    }
}

void DlgExpedition::choose(int i) {
    if (!formation.isOpen(i)) return;
    the<SceneMain>().showDialog<DlgExpeditionList>(
        whileShown([this, i](int gid) {
            if (formation.isOpen(i) && !formation.stands(gid)) formation.put(i, gid);
            refresh();
        }),
        Candidates{
            .fits =
                [this](const GeneralRecord& general) { return canMarch(general) && !formation.stands(general.gid); },
            .forMarch = true,
            .comboMates = formation.comboMates()});
}

bool DlgExpedition::move(int from, int to) {
    const auto moved = formation.move(from, to);
    if (moved == Formation::Move::beside) showTextTip(TEXT("請在合適的範圍內移動"));
    if (moved == Formation::Move::alone) showTextTip(TEXT("當列前後排人數不夠,替補位置無效"));
    refresh();
    return moved == Formation::Move::done;
}

void DlgExpedition::openGeneral(int i) {
    const auto* general = the<UserData>().generalsInfo.find(formation.gids[size_t(i)]);
    if (general && general->cid) the<SceneMain>().showDialog<DlgGeneral>(general->gid, general->cid);
}

// ---- What is shown

void DlgExpedition::refresh() {
    const auto& user = the<UserData>();
    if (!user.isMyCityTeam(user.citysInfo.find(cid)->camp)) return onClose();  // it has fallen
    for (int i = 0; i < Formation::places; ++i)
        if (const int gid = formation.gids[size_t(i)]; gid && !canMarch(*user.generalsInfo.find(gid)))
            formation.put(i, 0);
    for (int i = 0; i < Formation::places; ++i) drawPlace(i);
    drawCombos();
    drawCosts();
}

void DlgExpedition::drawPlace(int i) {
    const auto card = slot(i);
    const int gid = formation.gids[size_t(i)];
    const bool locked = i >= Formation::fighting && !formation.hasSubstitutes;
    card["pnl_general"].setVisible(gid);
    card["btn_canel"].setVisible(gid);
    card["btn_General"].setVisible(!gid && !locked);
    card.button("btn_General").setEnabled(formation.isOpen(i));
    card["lb_close"].setVisible(locked);
    place(card["pnl_node"], i);
    if (!gid) return;
    const auto& general = *the<UserData>().generalsInfo.find(gid);
    drawGeneral(card, general);
    drawTroops(card, general.armynum, mostSoldiers(general));
}

void DlgExpedition::drawCombos() {
    std::string names;
    for (const auto* combo : formation.combos()) names += (names.empty() ? "" : "、") + combo->name;
    ui.label("Text_combos").setText(names.empty() ? TEXT("無") : names);
}

void DlgExpedition::drawCosts() {
    const auto& user = the<UserData>();
    const auto* owner = user.inCampMode() ? user.Camps.find(user.citysInfo.find(tarcid)->camp)
                                          : user.getRoleInfo(user.citysInfo.find(tarcid)->uid);
    ui.label("Text_aim").setText(user.getCfgCityInfoByCid(tarcid)->name);
    ui.label("Text_force").setText(owner ? owner->uname : "");
    ui.label("Text_soldiers").setText(std::to_string(soldiers()));

    const int quicker = (user.isLYC() ? 4 : 1);
    ui.label("Text_time").setText(TimeUtils::formatTime(marching::seconds(steps, isOwnTarget()) / quicker));
    ui.label("Text_grain").setText(std::to_string(food()));
    ui.label("Text_grain").setTextColor(food() > user.uinfo.food ? Color{200, 30, 20} : Color{58, 36, 25});
    ui["Text_5times"].setVisible(isDear());
    ui["Text_graintimeTip"].setVisible(!user.in_guide);
}

bool DlgExpedition::isOwnTarget() const {
    const auto& user = the<UserData>();
    return user.isMyCityTeam(user.citysInfo.find(tarcid)->camp);
}

bool DlgExpedition::isDear() const {
    const auto& user = the<UserData>();
    constexpr int nobody = -1;
    return !isOwnTarget() && user.citysInfo.find(tarcid)->uid != nobody && !user.in_guide && marching::isNight(now());
}

int64_t DlgExpedition::soldiers() const {
    int64_t all = 0;
    for (const int gid : formation.gids)
        if (const auto* general = the<UserData>().generalsInfo.find(gid)) all += general->armynum;
    return all;
}

int64_t DlgExpedition::food() const {
    return marching::food(soldiers(), marching::seconds(steps, isOwnTarget())) * (isDear() ? marching::nightPrice : 1);
}

// ---- Off they go

void DlgExpedition::send() {
    constexpr int mainCity = 2;
    const auto& user = the<UserData>();
    const bool peace = now() < user.roomInfo.startTs;
    if (peace && !isOwnTarget() && user.getCfgCityInfoByCid(tarcid)->type == mainCity)
        return showTextTip(roomTime(user.roomInfo, now()));
    if (!soldiers()) return showTextTip(TEXT("請選擇出征武將"));
    provide(food(), whileShown([this] { askAboutRoom(); }));
}

void DlgExpedition::askAboutRoom() {
    const auto marching = std::ranges::count_if(formation.gids, [](int gid) { return gid != 0; });
    const auto there = std::ssize(the<UserData>().getGeneralsByUcid(tarcid));
    if (marching + there <= marching::mostArmies) return depart();
    the<SceneMain>().showDialogAlertYesNo(
        TEXT("城池容納部隊數量不能超過{1}支，超出的部隊將會解散，是否繼續？", marching::mostArmies),
        whileShown([this] { depart(); }));
}

void DlgExpedition::depart() {
    claim({"Map@expedition", cid, tarcid, formation.gids},
          [eaten = food(), close = whileShown([this] { onClose(); })](const Json&) {
              the<Musicplay>().playEffect("expedition");
              close();
              tell(TargetChosen{});
              tellFoodEaten(eaten);
          });
    the<UserData>().guideNextStep();
}
