#include "ChatHistory.h"

#include <algorithm>

#include "Friends.h"
#include "OfPlayer.h"
#include "RoleState.h"
#include "chatFlags.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "game/connection/news.h"
#include "news.h"
#include "words/roomLog.h"

static const OfPlayer<ChatHistory> ofPlayer;

namespace {
constexpr size_t mostLines[] = {50, 60, 40, 50};

int64_t timeOf(const ChatLine& line) {
    return std::visit([](const auto& told) { return told.ts; }, line);
}
int64_t speakerOf(const ChatLine& line) {
    const auto* message = std::get_if<ChatMessage>(&line);
    return message ? message->fuser.uid : 0;
}

// Players' messages come back as they were sent. The game's lines are written by the client, whose clock may differ.
bool tellsSame(const ChatMessage& one, const ChatMessage& other) {
    return one.ts && one.ts == other.ts && one.fuser.uid == other.fuser.uid && one.msg == other.msg &&
           one.log == other.log;
}
bool tellsSame(const SystemChatLine& one, const SystemChatLine& other) {
    constexpr int64_t apart = 5;
    return std::abs(one.ts - other.ts) <= apart && one.text == other.text && one.names == other.names;
}
}  // namespace

void ChatHistory::Channel::clear() {
    gone += lines.size();
    lines.clear();
}

bool ChatHistory::has(ChatChannel channel, const ChatLine& line) const {
    return std::visit(
        [&](const auto& wanted) {
            return std::ranges::any_of(lines(channel), [&](const ChatLine& known) {
                const auto* same = std::get_if<std::decay_t<decltype(wanted)>>(&known);
                return same && tellsSame(*same, wanted);
            });
        },
        line);
}

void ChatHistory::keep(const Said& said) {
    auto& [lines, gone] = channels[size_t(said.channel)];
    lines.push_back(said.line);
    if (lines.size() > mostLines[size_t(said.channel)]) {
        lines.pop_front();
        ++gone;
    }
    tell(ChatLineAdded{said.channel, said.line});
}

bool ChatHistory::add(ChatChannel channel, ChatLine line) {
    if (auto* told = std::get_if<SystemChatLine>(&line); told && !told->ts) told->ts = now();
    if (has(channel, line)) return false;
    if (const auto* message = std::get_if<ChatMessage>(&line)) {
        if (the<Friends>().blackList.find(message->fuser.uid)) return false;
        if (channel == ChatChannel::room) roomNews = message->fuser.uid != the<RoleState>().uinfo.uid;
    }
    keep({channel, std::move(line)});
    return true;
}

void ChatHistory::announce(const std::string& text) {
    const SystemChatLine line{.text = "<1>{1}", .colors = {palette("tan")}, .size = 20, .names = {text}};
    if (add(ChatChannel::system, line) && the<RoleState>().isInRoom()) tell(Broadcast{text});
}

void ChatHistory::readRoom() {
    roomNews = false;
    tell(ChatLookedAt{});
}

// ---- What the server remembers

namespace {
struct Source {
    const char* call;
    ChatChannel channel;
};
constexpr Source sources[] = {
    {"Chat@getAreaOfflineMsg", ChatChannel::world},
    {"Chat@getRoomOfflineMsg", ChatChannel::room},
    {"Chat@getCountryOfflineMsg", ChatChannel::country},
    {"Chat@getSystemchatLog", ChatChannel::system},
};

bool isThere(ChatChannel channel) {
    const bool ofRoom = channel == ChatChannel::room || channel == ChatChannel::system;
    return !ofRoom || the<RoleState>().isInRoom();
}

std::vector<ChatLine> linesIn(ChatChannel channel, const Json& reply) {
    std::vector<ChatLine> lines;
    if (channel == ChatChannel::system) {
        for (const auto& event : from<std::vector<RoomEvent>>(reply))
            if (const auto line = getSystemRoomMsginfo(event)) lines.push_back(*line);
    } else {
        for (auto& message : from<std::vector<ChatMessage>>(reply)) lines.push_back(std::move(message));
    }
    return lines;
}
}  // namespace

void ChatHistory::addHistoryChat() {
    for (auto& channel : channels) channel.clear();
    roomNews = false;
    the<RoleState>().setChatSet(chatFlags());
    remembered = std::make_shared<std::vector<Said>>();
    fetch(0);
}

// Asks the sources one after the other and adds all lines at once, sorted by time. Refused calls are skipped.
void ChatHistory::fetch(size_t source) {
    awaited = source;
    if (source == std::size(sources)) return show(std::exchange(*remembered, {}));
    const auto [call, channel] = sources[source];
    if (!isThere(channel)) return fetch(source + 1);
    const auto next = [=, this, asked = std::weak_ptr(remembered)](const Json& reply) {
        if (asked.expired()) return;
        for (auto& line : linesIn(channel, reply)) remembered->push_back({channel, std::move(line)});
        if (awaited == source) return fetch(source + 1);
        if (awaited == std::size(sources)) show(std::exchange(*remembered, {}));  // a late answer, which was skipped
    };
    the<GameSocket>().send({call}, next, [next] { next({}); });
}

void ChatHistory::goOn() {
    if (remembered && awaited < std::size(sources)) fetch(awaited + 1);
}

static const Hears waitedOn([](const WaitedOn&) { the<ChatHistory>().goOn(); });

void ChatHistory::changeCountry() {
    channels[size_t(ChatChannel::country)].clear();
    const auto joined = the<RoleState>().country;
    if (!joined) return;
    the<GameSocket>().send({"Chat@getCountryOfflineMsg"}, [this, joined](const Json& reply) {
        if (the<RoleState>().country != joined) return;
        std::vector<Said> said;
        for (auto& line : linesIn(ChatChannel::country, reply)) said.push_back({ChatChannel::country, std::move(line)});
        show(std::move(said));
    });
}

// What was pushed meanwhile may come again with it.
void ChatHistory::show(std::vector<Said> said) {
    std::erase_if(said, [this](const Said& known) {
        return the<Friends>().blackList.find(speakerOf(known.line)) || has(known.channel, known.line);
    });
    for (const auto channel : {ChatChannel::world, ChatChannel::room, ChatChannel::system, ChatChannel::country}) {
        for (const auto& line : lines(channel)) said.push_back({channel, line});
        channels[size_t(channel)].clear();
    }
    std::ranges::stable_sort(said, {},
                             [](const Said& one) { return std::pair(timeOf(one.line), speakerOf(one.line)); });
    tell(ChatToldAnew{});
    for (const auto& one : said) keep(one);
}
