#include "ChatHistory.h"

#include <algorithm>

#include "UserData.h"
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

void ChatHistory::add(ChatChannel channel, const ChatLine& line) {
    const auto* message = std::get_if<ChatMessage>(&line);
    if (message && the<UserData>().blackList.find(message->fuser.uid)) return;
    auto& lines = channels[size_t(channel)];
    lines.push_back(line);
    if (lines.size() > mostLines[size_t(channel)]) lines.pop_front();
    tell(ChatLineAdded{channel, line});
}

void ChatHistory::announce(const std::string& text) {
    add(ChatChannel::system, SystemChatLine{"<1>" + text, {{210, 175, 130}}, 20});
    if (the<UserData>().isInRoom()) tell(Broadcast{text});
}

void ChatHistory::addHistoryChat() {
    for (auto& lines : channels) lines.clear();
    auto& user = the<UserData>();
    user.setChatSet(Settings::text("playerChatSet" + std::to_string(user.uinfo.uid)));
    fetch(user.isInRoom() ? 0 : 1, {});
}

// One after the other, as they are added all at once, in the order in which they were said.
void ChatHistory::fetch(size_t source, Said said) {
    if (source < std::size(sources)) {
        const auto take = [=, this](const Json& reply) mutable {
            for (auto& message : from<std::vector<ChatMessage>>(reply))
                said.emplace_back(sources[source].second, std::move(message));
            fetch(source + 1, std::move(said));
        };
        return the<GameSocket>().send({sources[source].first}, take, [=, this] { fetch(source + 1, said); });
    }
    std::sort(said.begin(), said.end(), [](const auto& a, const auto& b) {
        return std::pair(a.second.ts, a.second.fuser.uid) < std::pair(b.second.ts, b.second.fuser.uid);
    });
    for (const auto& [channel, message] : said) add(channel, message);
}
