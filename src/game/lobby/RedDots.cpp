#include "RedDots.h"

#include <algorithm>

#include "core/BtnClickActions.h"
#include "core/TimeUtils.h"
#include "game/ConfigData.h"
#include "game/UserData.h"
#include "game/ViewContinue.h"

namespace {
struct OfficeGift {
    int office = 0;
    int64_t fetchTs = 0;
    RECORD(office, fetchTs)
};
}  // namespace

// Something that is free again after a while.
struct RedDots::Free {
    const char *button, *call, *since;
};

void RedDots::create() {
    due.clear();
    waiting = {};
}

void RedDots::refresh() {
    refreshShop();
    refreshTactics();
    refreshRecruit();
    refreshBag();
    refreshTeam();
    refreshOfficeAwards();
    lobby.ask({"Award@loginAct"}, [this](const Json&) {
        lobby.ask({"Award@getActivityInfo"}, [this](const Json& activities) { lobby.weekend.refresh(activities); });
    });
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

void RedDots::refreshShop(const Json& shop) { refreshFree({"btn_shop", "EquipShop@getMyEquipShop", "cd"}, shop); }
void RedDots::refreshTactics(const Json& tactics) { refreshFree({"btn_plan", "Tactics@getTactics", "cd"}, tactics); }
void RedDots::refreshRecruit(const Json& recruit) {
    refreshFree({"btn_juxianguan", "General@getRecruit", "freeTime"}, recruit);
}

void RedDots::refreshFree(const Free& free, const Json& record) {
    light(free.button, false);
    due.erase(free.button);
    if (record.is_null())
        return lobby.ask({free.call}, [this, free](const Json& reply) {
            if (reply.is_object()) refreshFree(free, reply);
        });
    due[free.button] = toint(record.value(free.since, Json()));
    eachSecond();
}

void RedDots::refreshBag(const Json& chests) {
    constexpr int bagOffice = 3, canBeOpened = -1;
    auto& user = the<UserData>();
    light("btn_bag", false);
    if (user.uinfo.office < bagOffice) return;
    if (chests.is_null())
        return lobby.ask({"Victorybox@getVictorybox"}, [this](const Json& reply) {
            read(reply.at(1), the<UserData>().throwChestData);
            refreshBag(reply.at(0));
        });
    user.chestData = from<std::vector<VictoryChestRecord>>(chests);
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

void RedDots::refreshOfficeAwards(bool fetched) {
    waiting.tactics = false;
    drawPortrait();
    if (fetched) return;
    lobby.ask({"Award@getOfficeAward"}, [this](const Json& award) { tacticsWait(award.empty()); });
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
    const auto* office = the<ConfigData>().getCfgOfficeInfoByLevel(the<UserData>().uinfo.office);
    waiting.tactics = waits && office && office->tactic > 0;
    drawPortrait();
}

void RedDots::applicationCame() {
    constexpr int cabinet = 2;
    if (the<UserData>().countryPosition > cabinet) return;
    waiting.application = true;
    drawPortrait();
}

void RedDots::offerCame() {
    waiting.offer = true;
    drawPortrait();
}
