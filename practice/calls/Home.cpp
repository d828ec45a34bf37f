#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/Choices.h"
#include "practice/RoomMap.h"
#include "practice/RoomPurse.h"
#include "practice/Secret.h"
#include "practice/call.h"
#include "practice/rules/Match.h"
#include "practice/servers.h"
#include "practice/tables.h"

namespace practice {
namespace {
// A way to a player. One may have several: their device and accounts of other makers.
struct Account {
    int64_t uid = 0;
    int sid = 0;  // each server has players of its own
    std::string platform, channel;
    Secret secret;
    std::string device;  // of the latest login
    RECORD(uid, sid, platform, channel, secret, device)
};

struct Accounts {
    std::map<std::string, Account> byName;
    RECORD(byName)

    Account& find(int sid, const std::string& platform, const std::string& channel, const std::string& account) {
        auto& found = byName[std::to_string(sid) + "/" + platform + "/" + channel + "/" + account];
        found.sid = sid;
        found.platform = platform;
        found.channel = channel;
        return found;
    }

    std::vector<Account*> of(const Player& player) {
        std::vector<Account*> all;
        for (auto& [name, account] : byName)
            if (account.uid == player.uid) all.push_back(&account);
        return all;
    }

    // The last account stays, or the player could never log in again.
    void unbind(const Player& player, const std::string& channel) {
        const auto goes = [&](const Account& account) {
            return account.uid == player.uid && account.channel == channel;
        };
        const auto all = of(player);
        if (std::ranges::all_of(all, [&](const auto* account) { return goes(*account); })) refuse("請先綁定其他帳號");
        std::erase_if(byName, [&](const auto& entry) { return goes(entry.second); });
    }
};

// An account plays in one place: an earlier client is told, and disconnected.
void seat(Line& line, Player& player) {
    if (const auto before = player.line; before && before.get() != &line) {
        before->push("Home@login", true);
        before->hangUp();
    }
    line.player = &player;
    player.line = line.shared_from_this();
}
}  // namespace

// An account is made by its first login. A store's session can only be checked by the store, so it passes.
CALL(Home, login, Line& line, std::string account, std::string session, std::string /*os*/, std::string platform,
     std::string channel, std::string /*version*/, int /*resources*/, std::string /*model*/, std::string /*pushId*/,
     std::string language, std::string device, std::string /*package*/, std::string /*IMEI*/, std::string /*area*/) {
    if (account.empty()) return {{"type", 0}};
    const bool ours = platform == "local" || channel == "device";
    auto& known = line.world.the<Accounts>().find(line.sid, platform, channel, account);
    if (!known.uid) {
        known.uid = line.world.addPlayer().uid;
        known.secret = Secret::of(session);
    }
    if (ours && !known.secret.matches(session)) return {{"type", 0}};
    known.device = device;
    auto& player = line.world.player(known.uid);
    seat(line, player);
    player.the<Choices>().language = language;
    player.the<RoomPurse>().watched = 0;

    Json reply = {{"update", false}, {"type", 1}, {"uid", player.uid}};
    const auto& role = player.role();
    if (role.uid) reply["role"] = role;
    if (role.rid) reply["server"] = assignment(line, serverFor(role.mode));
    return reply;
}

// The player comes over from another server, on the device that has logged in there.
CALL(Home, loginServer, Line& line, int64_t uid, std::string device) {
    for (const auto& [name, account] : line.world.the<Accounts>().byName)
        if (account.uid == uid && account.device == device) {
            auto& player = line.world.player(uid);
            seat(line, player);
            return {{"role", player.role()}};
        }
    refuse("請重新登入");
}

CALL(Home, getBind, Player& me) {
    auto bound = Json::array();
    for (const auto* account : me.world.the<Accounts>().of(me)) bound.push_back({{"channel", account->channel}});
    return bound;
}

// The new account leads to the player on the same server and store as his first one.
CALL(Home, bindAccount, Player& me, int64_t /*uid*/, std::string account, std::string channel, std::string /*platform*/,
     std::string /*token*/, std::string /*version*/) {
    auto& accounts = me.world.the<Accounts>();
    const auto before = *accounts.of(me).front();
    auto& bound = accounts.find(before.sid, before.platform, channel, account);
    if (bound.uid && bound.uid != me.uid) refuse("該帳號已綁定其他角色");
    bound.uid = me.uid;
    bound.device = before.device;
    return {};
}

CALL(Home, unbindAccount, Player& me, int64_t /*uid*/, std::string channel) {
    me.world.the<Accounts>().unbind(me, channel);
    return {};
}

// The device's next login begins with a new player.
CALL(Home, deviceUnbind, Player& me, std::string /*device*/) {
    me.world.the<Accounts>().unbind(me, "device");
    return {};
}

CALL(Home, selectServer, Player& me, int mode) { return {{"server", assignment(*me.line, serverFor(mode))}}; }

CALL(Home, getConfig, Player&) { return tablesAsSent(); }

namespace {
// How long works take in the player's match.
Json withItsTimes(Player& me, Json levels) {
    if (me.role().rid)
        for (auto& level : levels) level["costTime"] = lasting(roomOf(me), from<int64_t>(level["costTime"]));
    return levels;
}
}  // namespace

// There is always a survey; each lasts for a month.
CALL(Home, getGMConfig, Player& me) {
    constexpr int64_t month = 30 * 86'400;
    const auto start = me.world.now() / month * month;
    const auto& all = tablesAsSent();
    return {{"gm_operation_question", {{{"sts", start}, {"ets", start + month}}}},
            {"cfg_building", withItsTimes(me, all.at("cfg_building"))},
            {"cfg_city_level", withItsTimes(me, all.at("cfg_city_level"))}};
}
CALL(Home, joinLobby, Player&) { return {}; }
CALL(Home, setTdid, Player&, std::string) { return {}; }
CALL(Home, setAdvertisingID, Player&, std::string) { return {}; }
}  // namespace practice
