#include "practice/Secret.h"
#include "practice/call.h"
#include "practice/tables.h"

namespace practice {
namespace {
struct Account {
    int64_t uid = 0;
    Secret secret;
    std::string device;  // of the latest login
    RECORD(uid, secret, device)
};

struct Accounts {
    std::map<std::string, Account> byName;
    RECORD(byName)
};

constexpr int roomServer = 2;  // all rooms are played there

// Where somebody has to go on from here; nothing if they can stay.
Json assignment(const Line& line, int sid) {
    if (line.sid == sid) return Json::object();
    return {{"sid", sid}, {"address", line.world.servers[size_t(sid - 1)].address}};
}

// An account plays in one place: whoever was there before is told, and put out.
void seat(Line& line, Player& player) {
    if (const auto before = player.line; before && before.get() != &line) {
        before->push("Home@login", true);
        before->hangUp();
    }
    line.player = &player;
    player.line = line.shared_from_this();
}
}  // namespace

// Each server has players of its own. An account is made by its first login. A store's session can only be checked
// by the store, so it passes.
CALL(Home, login, Line& line, std::string account, std::string session, std::string /*os*/, std::string platform,
     std::string channel, std::string /*version*/, int /*resources*/, std::string /*model*/, std::string /*pushId*/,
     std::string /*language*/, std::string device, std::string /*package*/, std::string /*IMEI*/,
     std::string /*area*/) {
    if (account.empty()) return {{"type", 0}};
    const bool ours = platform == "local" || channel == "device";
    auto& accounts = line.world.the<Accounts>().byName;
    const auto name = std::to_string(line.sid) + "/" + platform + "/" + account;
    if (!accounts.contains(name)) accounts[name] = {line.world.addPlayer().uid, Secret::of(session), device};

    auto& known = accounts[name];
    if (ours && !known.secret.matches(session)) return {{"type", 0}};
    known.device = device;
    auto& player = line.world.player(known.uid);
    seat(line, player);

    Json reply = {{"update", false}, {"type", 1}, {"uid", player.uid}};
    const auto& role = player.role();
    if (role.uid) reply["role"] = role;
    if (role.rid) reply["server"] = assignment(line, roomServer);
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

CALL(Home, selectServer, Player& me, int /*mode*/) { return {{"server", assignment(*me.line, roomServer)}}; }

CALL(Home, getConfig, Player&) { return tablesAsSent(); }
CALL(Home, getGMConfig, Player&) { return Json::object(); }
CALL(Home, joinLobby, Player&) { return {}; }
CALL(Home, setTdid, Player&, std::string) { return {}; }
CALL(Home, setAdvertisingID, Player&, std::string) { return {}; }
}  // namespace practice
