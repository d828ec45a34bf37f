#include "ChatHistory.h"

#include <algorithm>

#include "UserData.h"
#include "core/TimeUtils.h"
#include "core/tell.h"
#include "engine/Settings.h"
#include "game/connection/GameSocket.h"
#include "news.h"

namespace {
constexpr size_t mostLines[] = {50, 60, 40, 50};

constexpr std::pair<const char*, ChatChannel> sources[] = {
    {"Chat@getRoomOfflineMsg", ChatChannel::room},  // the lobby starts after it
    {"Chat@getAreaOfflineMsg", ChatChannel::world},
    {"Chat@getCountryOfflineMsg", ChatChannel::country},
};
}  // namespace

void ChatHistory::add(ChatChannel channel, const ChatLine& told) {
    const auto* message = std::get_if<ChatMessage>(&told);
    if (message && the<UserData>().blackList.find(message->fuser.uid)) return;
    auto line = told;
    if (auto* system = std::get_if<SystemChatLine>(&line); system && !system->ts)
        system->ts = the<TimeUtils>().getUnixTimeStamp();
    auto& lines = channels[size_t(channel)];
    lines.push_back(line);
    if (lines.size() > mostLines[size_t(channel)]) lines.pop_front();
    tell(ChatLineAdded{channel, line});
}

void ChatHistory::announce(const std::string& text) {
    add(ChatChannel::system,
        SystemChatLine{.text = "<1>{1}", .colors = {{210, 175, 130}}, .size = 20, .names = {text}});
    if (the<UserData>().isInRoom()) tell(Broadcast{text});
}

void ChatHistory::addHistoryChat() {
    for (auto& lines : channels) lines.clear();
    auto& user = the<UserData>();
    user.setChatSet(Settings::text("playerChatSet" + std::to_string(user.uinfo.uid)));
    remembered = std::make_shared<Said>();
    fetch(user.isInRoom() ? 0 : 1);
}

// One after the other, as they are added all at once, in the order in which they were said. What is refused is left
// out.
void ChatHistory::fetch(size_t source) {
    if (source == std::size(sources)) return show(*std::exchange(remembered, {}));
    const auto [call, channel] = sources[source];
    const auto next = [=, this, asked = std::weak_ptr(remembered)](const Json& reply) {
        if (asked.expired()) return;
        for (auto& message : from<std::vector<ChatMessage>>(reply))
            remembered->emplace_back(channel, std::move(message));
        fetch(source + 1);
    };
    the<GameSocket>().send({call}, next, [next] { next({}); });
}

void ChatHistory::show(Said said) {
    std::sort(said.begin(), said.end(), [](const auto& a, const auto& b) {
        return std::pair(a.second.ts, a.second.fuser.uid) < std::pair(b.second.ts, b.second.fuser.uid);
    });
    for (const auto& [channel, message] : said) add(channel, message);
}
