#include "chat.h"

#include "practice/World.h"

namespace practice {
namespace {
ChatMessage by(Player& speaker, const std::string& text) {
    return from<ChatMessage>(
        {{"msg", text}, {"uid", speaker.uid}, {"ts", speaker.world.now()}, {"fuser", speaker.role()}});
}

void remember(Said& said, const ChatMessage& message) {
    constexpr size_t most = 50;
    said.messages.push_back(message);
    if (said.messages.size() > most) said.messages.erase(said.messages.begin());
}

void tellAll(World& world, const ChatMessage& message) {
    remember(world.the<Said>(), message);
    world.push("Chat@areaChat", message);
}

void tell(Player& player, const ChatMessage& message) {
    if (!player.line) remember(player.the<Said>(), message);
    player.push("Chat@friendChat", message);
}
}  // namespace

void sayToAll(Player& speaker, const std::string& text) { tellAll(speaker.world, by(speaker, text)); }

void sayInRoom(Player& speaker, const std::string& text) {
    const auto message = by(speaker, text);
    auto& room = speaker.world.room(speaker.role().rid);
    remember(room.the<Said>(), message);
    room.push("Chat@roomChat", message);
}

void sayTo(Player& speaker, Player& other, const std::string& text) { tell(other, by(speaker, text)); }

void share(Player& speaker, const ChatMessage& report, bool withAll, const std::vector<int64_t>& friends) {
    auto message = by(speaker, "");
    message.log = report.log;
    message.type = report.type;
    message.sid = report.sid;
    for (const auto uid : friends) tell(speaker.world.player(uid), message);
    if (withAll) tellAll(speaker.world, message);
}
}  // namespace practice
