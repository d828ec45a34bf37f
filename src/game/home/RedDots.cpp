#include "RedDots.h"

#include <algorithm>

#include "MainView.h"
#include "core/BtnClickActions.h"
#include "core/TimeUtils.h"
#include "game/activities/DlgActivity.h"
#include "game/platform/taker.h"
#include "game/scene/SceneMain.h"
#include "game/store/BattleReports.h"
#include "game/store/Diplomacy.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"
#include "game/store/TeamOffers.h"
#include "game/store/chests.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/officeGifts.h"
#include "game/store/records/SurrenderVote.h"
#include "game/store/records/achievements.h"
#include "game/store/records/countries.h"
#include "game/store/votes.h"

namespace {
// Each screen has some of these buttons.
const std::multimap<std::string, Waiting> reasons = {
    {"btn_juxianguan", Waiting::recruit},
    {"btn_shop", Waiting::shop},
    {"btn_market", Waiting::market},
    {"btn_plan", Waiting::tactics},
    {"btn_atkmsg", Waiting::report},
    {"btn_bag", Waiting::chest},
    {"btn_diplomacy", Waiting::alliance},
    {"btn_diplomacy", Waiting::support},
    {"btn_diplomacy", Waiting::surrender},
    {"img_playerhead", Waiting::officeTactics},
    {"img_playerhead", Waiting::officeGift},
    {"img_playerhead", Waiting::countryApplication},
    {"img_playerhead", Waiting::countryOffer},
    {"btn_friend", Waiting::friends},
    {"btn_achievement", Waiting::achievement},
    {"btn_task_achieve", Waiting::achievement},
    {"btn_activity", Waiting::activity},
    {"btn_onecharge", Waiting::oneCharge},
    {"btn_kefu", Waiting::service},
    {"btn_vip", Waiting::membership},
    {"btn_team", Waiting::team},
    {"btn_read", Waiting::team},
};

// Their dialog has dots of its own.
bool seesActivities() { return the<SceneMain>().findDialog<DlgActivity>(); }
}  // namespace

void RedDots::create() {
    due.clear();
    waiting.clear();
    hearNews();
}

void RedDots::hearNews() {
    screen.hear([this](const FriendsNews&) {
        set(Waiting::friends, the<Friends>().hasNews);
        return true;
    });
    screen.hear([this](const ServiceAnswered& service) {
        service.unread ? light(Waiting::service) : set(Waiting::service, false);
    });
    screen.hear([this](const AchievementCompleted&) { light(Waiting::achievement); });
    screen.hear([this](const ActivityFinished&) {
        if (!seesActivities()) light(Waiting::activity);
    });
    screen.hear([this](const FreeAgain& free) { refreshFree(free); });
    screen.hear([this](const ChestsChanged&) { set(Waiting::chest, chestsWait()); });
    screen.hear([this](const TeamInvitation&) { set(Waiting::team, the<TeamOffers>().awaitAnswer()); });
    screen.hear([this](const AllianceChanged&) { set(Waiting::alliance, the<Diplomacy>().in_alliance()); });
    screen.hear([this](const SurrenderVote& vote) { set(Waiting::surrender, awaitsPlayer(vote)); });
    screen.hear([this](const NewDay&) { tacticsWait(true); });
    screen.hear([this](const ReportsRead& reports) { set(Waiting::report, !reports.all); });
    screen.hear([this](const CountryApplication&) {
        if (the<RoleState>().countryPosition <= CountryMember::minister) set(Waiting::countryApplication);
        return true;
    });
    screen.hear([this](const CountryOffer&) {
        set(Waiting::countryOffer);
        return true;
    });
}

void RedDots::refresh() {
    for (const auto what : {FreeAgain::shop, FreeAgain::tactics, FreeAgain::recruit}) askFree(what);
    if (hasChests()) screen.ask({"Victorybox@getVictorybox"}, takeChests);
    if (screen.ui.has("btn_atkmsg") && !the<RoleState>().in_watch) the<BattleReports>().fetch();
    askTeam();
    askDiplomacy();
    askOfficeAwards();
    screen.ask({"Achievement@getAchievement"}, [this](const Json& reply) {
        auto& all = the<Achievements>() = from<Achievements>(reply);
        set(Waiting::achievement,
            std::ranges::any_of(Achievements::pages, [&](int page) { return all.anyWaits(page); }));
    });
    screen.ask({"CS@getService"}, [this](const Json& service) {
        set(Waiting::service, service.is_object() && toint(service.value("newLog", Json())) > 0);
    });
}

// ---- Dots

void RedDots::light(Waiting what) {
    told[what].came();
    set(what);
}

void RedDots::set(Waiting what, bool waits) {
    if (!waits && told[what].isNewerThanAnswer()) return;
    if (waits)
        waiting.insert(what);
    else
        waiting.erase(what);
    for (const auto& [button, reason] : reasons)
        if (reason == what) draw(button);
}

void RedDots::lookBehind(const std::string& button) {
    const auto [first, last] = reasons.equal_range(button);
    for (auto reason = first; reason != last; ++reason)
        if (reason->second > Waiting::lastToBeDone) set(reason->second, false);
}

bool RedDots::lit(const std::string& button) const {
    const auto [first, last] = reasons.equal_range(button);
    return std::any_of(first, last, [this](const auto& reason) { return waiting.contains(reason.second); });
}

void RedDots::draw(const std::string& button) {
    if (!screen.ui.has(button)) return;
    auto* dot = screen.ui[button].child("img_tip");
    if (auto* round = dynamic_cast<Widget*>(dot))
        BtnClickActions::showDot(*round, lit(button));
    else
        dot->setVisible(lit(button));  // the reports' button glows all round
}

// ---- What is free again after a while

void RedDots::eachSecond() {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const bool awaited = due.contains(Waiting::activity);
    std::erase_if(due, [&](const auto& entry) {
        if (entry.second > now) return false;
        if (entry.first != Waiting::activity || !seesActivities()) set(entry.first);
        return true;
    });
    if (awaited && !due.contains(Waiting::activity)) awaitActivity();
}

namespace {
struct Counter {
    Waiting reason;
    const char *call, *since;  // and the field of its answer that tells the time
};
const Counter counters[] = {
    {Waiting::shop, "EquipShop@getMyEquipShop", "cd"},
    {Waiting::tactics, "Tactics@getTactics", "cd"},
    {Waiting::recruit, "General@getRecruit", "freeTime"},
    {Waiting::market},  // the player has seen what is there when he leaves it: only what comes later is new
};
}  // namespace

void RedDots::askFree(FreeAgain::What what) {
    screen.ask({counters[what].call}, [this, what](const Json& reply) {
        if (reply.is_object()) refreshFree({what, toint(reply.value(counters[what].since, Json()))});
    });
}

void RedDots::refreshFree(const FreeAgain& free) {
    set(counters[free.what].reason, false);
    due[counters[free.what].reason] = free.since;
    eachSecond();
}

// ---- Activities

void RedDots::refreshActivities() {
    set(Waiting::activity,
        !seesActivities() && std::ranges::any_of(the<Activities>().all, [who = taker()](const auto& activity) {
            return isDue(*activity, who);
        }));
    awaitActivity();
}

void RedDots::awaitActivity() {
    due.erase(Waiting::activity);
    for (const auto& activity : the<Activities>().all)
        if (const auto next = nextDue(*activity, taker())) {
            const auto [first, isFirst] = due.emplace(Waiting::activity, next);
            first->second = std::min(first->second, next);
        }
}

// ---- Allies and camps

void RedDots::askTeam() {
    if (!screen.ui.has("btn_team")) return;
    screen.ask({"Alliance@getTeamAlly"}, [this](const Json& reply) {
        if (!the<TeamOffers>().init(reply)) askTeam();
    });
}

void RedDots::askDiplomacy() {
    if (!screen.ui.has("btn_diplomacy")) return;
    set(Waiting::alliance, the<Diplomacy>().in_alliance());
    screen.ask({"Support@getSupportMsg"}, [this](const Json& reply) {
        set(Waiting::support, std::ranges::any_of(from<std::vector<SupportMessage>>(reply),
                                                  [](const auto& message) { return !message.readTs; }));
    });
    if (!the<RoleState>().isWEmperor()) return;
    screen.ask({"Map@getSurrendWGEmperor"},
               [this](const Json& vote) { set(Waiting::surrender, awaitsPlayer(from<SurrenderVote>(vote))); });
}

// ---- The office

void RedDots::askOfficeAwards() {
    screen.ask({"Award@getOfficeAward"},
               [this](const Json& award) { tacticsWait(award.empty() || !award.is_structured()); });
    screen.ask({"Role@getOfficeGift"}, [this](const Json& fetched) {
        const auto gifts = from<std::vector<OfficeGiftRecord>>(fetched);
        set(Waiting::officeGift, anyGiftWaits(the<RoleState>().uinfo.office, gifts));
    });
}

// Only some offices bring tactics every day.
void RedDots::tacticsWait(bool waits) {
    const auto* office = the<ConfigData>().data.cfg_office.find(the<RoleState>().uinfo.office);
    set(Waiting::officeTactics, waits && office && office->tactic > 0);
}
