#include "RedDots.h"

#include <algorithm>

#include "ViewContinue.h"
#include "core/BtnClickActions.h"
#include "core/TimeUtils.h"
#include "game/store/ConfigData.h"
#include "game/store/UserData.h"

namespace {
struct OfficeGift {
    int office = 0;
    int64_t fetchTs = 0;
    RECORD(office, fetchTs)
};
}  // namespace

void RedDots::create() {
    due.clear();
    waiting = {};
    lobby.hear([this](const AchievementCompleted&) { light("btn_task_achieve"); });
    lobby.hear([this](const ActivityFinished&) { light("btn_activity"); });
    lobby.hear([this](const OneChargeFinished&) { light("btn_onecharge"); });
    lobby.hear([this](const FreeAgain& free) { refreshFree(free); });
    lobby.hear([this](const ChestsChanged&) { drawBag(); });
    lobby.hear([this](const TeamInvitation&) { refreshTeam(); });
    lobby.hear([this](const NewDay&) { tacticsWait(true); });
    lobby.hear([this](const CountryApplication&) {
        constexpr int cabinet = 2;
        waiting.application |= the<UserData>().countryPosition <= cabinet;
        drawPortrait();
        return true;
    });
    lobby.hear([this](const CountryOffer&) {
        waiting.offer = true;
        drawPortrait();
        return true;
    });
}

void RedDots::refresh() {
    for (const auto what : {FreeAgain::shop, FreeAgain::tactics, FreeAgain::recruit}) askFree(what);
    askChests();
    refreshTeam();
    refreshOfficeAwards();
    const auto askActivities = [this] {
        lobby.ask({"Award@getActivityInfo"}, [this](const Json& activities) { lobby.weekend.refresh(activities); });
    };
    lobby.ask(
        {"Award@loginAct"}, [askActivities](const Json&) { askActivities(); }, askActivities);
}

void RedDots::light(const std::string& widget, bool on) {
    auto& dot = dynamic_cast<Widget&>(*lobby.ui[widget].child("img_tip"));
    dot.setVisible(on);
    if (on) BtnClickActions::promptAnimation(dot);
}

void RedDots::eachSecond() {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    std::erase_if(due, [&](const auto& entry) {
        if (entry.second > now) return false;
        light(entry.first);
        return true;
    });
}

// ---- What is free again after a while

namespace {
struct Counter {
    const char *button, *call, *since;
};
const Counter counters[] = {{"btn_shop", "EquipShop@getMyEquipShop", "cd"},
                            {"btn_plan", "Tactics@getTactics", "cd"},
                            {"btn_juxianguan", "General@getRecruit", "freeTime"}};
}  // namespace

void RedDots::askFree(FreeAgain::What what) {
    light(counters[what].button, false);
    lobby.ask({counters[what].call}, [this, what](const Json& reply) {
        if (reply.is_object()) refreshFree({what, toint(reply.value(counters[what].since, Json()))});
    });
}

void RedDots::refreshFree(const FreeAgain& free) {
    light(counters[free.what].button, false);
    due[counters[free.what].button] = free.since;
    eachSecond();
}

// ---- Victory chests

void RedDots::askChests() {
    constexpr int bagOffice = 3;
    light("btn_bag", false);
    if (the<UserData>().uinfo.office < bagOffice) return;
    lobby.ask({"Victorybox@getVictorybox"}, [this](const Json& reply) {
        auto& user = the<UserData>();
        const auto chests = from<std::vector<std::vector<VictoryChestRecord>>>(reply);
        user.chestData = chests.empty() ? std::vector<VictoryChestRecord>() : chests[0];
        user.throwChestData = chests.size() < 2 ? std::vector<VictoryChestRecord>() : chests[1];
        drawBag();
    });
}

void RedDots::drawBag() {
    constexpr int canBeOpened = -1;
    const auto& user = the<UserData>();
    light("btn_bag", !user.throwChestData.empty() ||
                         std::any_of(user.chestData.begin(), user.chestData.end(),
                                     [](const VictoryChestRecord& chest) { return chest.sts == canBeOpened; }));
}

void RedDots::refreshTeam() {
    lobby.ask({"Alliance@getTeamAlly"}, [this](const Json& reply) {
        const auto teams = from<std::vector<AllianceRecord>>(reply);
        const bool invited = std::any_of(
            teams.begin(), teams.end(), [](const AllianceRecord& team) { return !the<UserData>().isSelf(team.owner); });
        light("btn_team", invited);
        light("btn_read", invited && lobby.ui["pnl_readied"].visible());
    });
}

// ---- The portrait

void RedDots::drawPortrait() {
    light("img_playerhead", waiting.tactics || waiting.gift || waiting.application || waiting.offer);
}

void RedDots::refreshOfficeAwards() {
    lobby.ask({"Award@getOfficeAward"},
              [this](const Json& award) { tacticsWait(award.empty() || !award.is_structured()); });
    lobby.ask({"Role@getOfficeGift"}, [this](const Json& reply) {
        constexpr int highest = 7;                                       // from there on offices bring none
        int left = std::min(the<UserData>().uinfo.office, highest) - 1;  // the first brings none either
        for (const auto& gift : from<std::vector<OfficeGift>>(reply)) left -= gift.office > 1 && gift.fetchTs > 0;
        waiting.gift = left > 0;
        drawPortrait();
    });
}

// Only some offices bring tactics every day.
void RedDots::tacticsWait(bool waits) {
    const auto* office = the<ConfigData>().data.cfg_office.find(the<UserData>().uinfo.office);
    waiting.tactics = waits && office && office->tactic > 0;
    drawPortrait();
}
