#include "chat.h"

#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/languages.h"
#include "practice/players.h"
#include "practice/rivals/names.h"
#include "practice/rules/countries.h"
#include "practice/rules/friends.h"

namespace practice {
namespace {
bool isMember(Player& speaker) {
    return std::ranges::any_of(speaker.the<Belongings>().cards,
                               [&](const auto& card) { return card.second.endTs > speaker.world.now(); });
}

// The speaker's country and place in it, which messages may wear before the name.
Json countryOf(Player& speaker) {
    constexpr int64_t brightColors = 15;  // of the flags, from the first on
    auto* realm = realmOf(speaker);
    if (!realm) return {};
    const auto& country = realm->country;
    return {{"name", country.name},
            {"type", country.type},
            {"position", realm->member(speaker.uid)->position},
            {"color", country.id % brightColors}};
}

Saying by(Player& speaker, const std::string& text, const std::vector<std::string>& values = {}) {
    auto said =
        from<Saying>({{"msg", text}, {"uid", speaker.uid}, {"ts", speaker.world.now()}, {"fuser", speaker.role()}});
    merge(said.fuser,
          {{"chatSetting", speaker.the<ChatDress>()}, {"vip", isMember(speaker)}, {"country", countryOf(speaker)}});
    said.values = values;
    return said;
}

void remember(Said& said, const Saying& message) {
    constexpr size_t most = 50;
    said.messages.push_back(message);
    if (said.messages.size() > most) said.messages.erase(said.messages.begin());
}

void tellAll(World& world, const Saying& message) {
    remember(world.the<Said>(), message);
    for (auto& [uid, player] : world.players)
        if (player.line) player.push("Chat@areaChat", heardBy(player, message));
}

void tellCountry(Player& speaker, const Saying& message) {
    auto& realm = ownRealm(speaker);
    remember(realm.said, message);
    for (auto* listener : lordsOf(speaker.world, realm))
        listener->push("Chat@countryChat", heardBy(*listener, message));
}

// Both keep what they have written to each other.
void tell(Player& player, const Saying& message) {
    auto& speaker = player.world.player(message.uid);
    if (has(player.the<Befriended>().barred, speaker.uid)) return;
    remember(player.the<Conversations>().said[speaker.uid], message);
    remember(speaker.the<Conversations>().said[player.uid], message);
    meetAgain(speaker, player);
    if (!player.line) remember(player.the<Said>(), message);
    player.push("Chat@friendChat", heardBy(player, message));
}
}  // namespace

Json heardBy(Player& listener, Saying saying) {
    if (isRival(saying.uid)) {
        const auto language = languageOf(listener);
        for (auto& value : saying.values) value = readName(translated(value, language), language);
        saying.msg = fill(translated(saying.msg, language), saying.values);
    }
    return ChatMessage(saying);
}

Json heardBy(Player& listener, const Said& said) {
    auto messages = Json::array();
    for (const auto& message : said.messages) messages.push_back(heardBy(listener, message));
    return messages;
}

Json conversation(Player& me, Player& other) {
    auto said = me.the<Conversations>().said[other.uid];
    std::ranges::reverse(said.messages);
    return {{"fuser", by(other, "").fuser}, {"msg", heardBy(me, said)}};
}

void sayToAll(Player& speaker, const std::string& text, const std::vector<std::string>& values) {
    tellAll(speaker.world, by(speaker, text, values));
}

void sayInRoom(Player& speaker, const std::string& text, const std::vector<std::string>& values) {
    const auto message = by(speaker, text, values);
    auto& room = speaker.world.room(speaker.role().rid);
    remember(room.the<Said>(), message);
    for (auto* listener : room.listeners()) listener->push("Chat@roomChat", heardBy(*listener, message));
}

void sayInCountry(Player& speaker, const std::string& text) { tellCountry(speaker, by(speaker, text)); }

void sayTo(Player& speaker, Player& other, const std::string& text) { tell(other, by(speaker, text)); }

void share(Player& speaker, const ChatMessage& report, const Readers& readers) {
    auto message = by(speaker, "");
    message.log = report.log;
    message.type = report.type;
    message.sid = report.sid;
    if (readers.country) tellCountry(speaker, message);
    if (readers.world) tellAll(speaker.world, message);
    for (const auto uid : readers.friends) tell(speaker.world.player(uid), message);
}
}  // namespace practice
