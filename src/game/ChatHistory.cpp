#include "ChatHistory.h"

#include <algorithm>

#include "ConfigColor.h"
#include "ConfigData.h"
#include "SceneMain.h"
#include "UserData.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "engine/Settings.h"
#include "network/GameSocket.h"

namespace {
constexpr size_t mostLines[] = {50, 60, 40, 50};
constexpr int icons[] = {1051, 1052, 1050, 1186};
constexpr float stripWidth = 380, stripSize = 22;
constexpr int weeklyReport = 100;

constexpr std::pair<const char*, ChatHistory::Channel> sources[] = {
    {"Chat@getRoomOfflineMsg", ChatHistory::room},  // the lobby starts after it
    {"Chat@getAreaOfflineMsg", ChatHistory::world},
    {"Chat@getCountryOfflineMsg", ChatHistory::country},
};

bool isShown(ChatHistory::Channel channel) {
    const auto& chosen = the<UserData>().chatSet;
    return std::array{chosen.world, chosen.room, chosen.system, chosen.country}[channel];
}

TextRun officeTag(const ChatMessage::Sender& sender) {
    const auto* office = the<ConfigData>().getCfgOfficeInfoByLevel(sender.office);
    return {office ? "[" + office->name + "]" : "", stripSize, {255, 149, 36}};
}

TextRun countryTag(const ChatMessage::Sender::Country& country) {
    auto title = "[" + country.name + "]";
    if (country.position == 1 && country.type == 1) title = TEXT("[{1}天子]", country.name);
    if (country.position == 1 && country.type == 2) title = TEXT("[{1}王]", country.name);
    return {title, stripSize, ConfigColor::getColorById(country.color % 40).value_or(Color())};
}

TextRun nameOf(const ChatMessage::Sender& sender) {
    constexpr int consort = 4;
    if (sender.country.position != consort) return {sender.uname + ":", stripSize, {255, 231, 97}};
    const auto given = utf8len(sender.uname) > 2 ? utf8sub(sender.uname, 2, 3) : sender.uname;
    return {TEXT("{1}夫人", given) + ":", stripSize, {239, 103, 228}};
}

RteList wordsOf(const ChatMessage& message) {
    const TagColorList link{{}, {237, 106, 0}};
    if (message.log && message.type == weeklyReport)
        return TEXT_RTE(TEXT("<1>我分享了一份<2N>上週戰報"), link, stripSize);
    if (message.log) return TEXT_RTE(TEXT("<1>我分享了一份<2N>戰報"), link, stripSize);
    if (message.fuser.vip) return UICommon::setRTEEmoji(message.msg, utfEmoji(message.msg));
    return {{message.msg, stripSize, {}}};
}

// How a line reads on the strip, after its channel's icon.
RteList stripRuns(const ChatMessage& message) {
    RteList runs;
    const auto& sender = message.fuser;
    if (sender.chatSetting.showOffice == 1 && sender.office) runs.push_back(officeTag(sender));
    if (sender.chatSetting.showOffice == 2 && !sender.country.name.empty()) runs.push_back(countryTag(sender.country));
    runs.push_back(nameOf(sender));
    for (const auto& run : wordsOf(message)) runs.push_back(run);
    return runs;
}

RteList stripRuns(const SystemChatLine& line) { return TEXT_RTE(line.text, line.colors, stripSize); }
}  // namespace

void ChatHistory::add(Channel channel, const Line& line) {
    const auto* message = std::get_if<ChatMessage>(&line);
    if (message && the<UserData>().blackList.find(message->fuser.uid)) return;
    auto& lines = channels[channel];
    lines.push_back(line);
    if (lines.size() > mostLines[channel]) lines.pop_front();
    if (!isShown(channel)) return;

    auto runs = std::visit([](const auto& told) { return stripRuns(told); }, line);
    runs.insert(runs.begin(), {"", 0, {}, false, make<Image>(iconPicture(icons[channel]))});
    const auto text = UICommon::createRichtextSize(runs, stripWidth);
    the<SceneMain>().getRequireFile().showRichTextMsg(text, text->size());
}

void ChatHistory::announce(const std::string& text) {
    add(system, SystemChatLine{"<1>" + text, {{210, 175, 130}}, 20});
    if (the<UserData>().isInRoom()) the<SceneMain>().getRequireFile().showBroadcastMsg(text);
}

void ChatHistory::addHistoryChat() {
    for (auto& lines : channels) lines.clear();
    auto& user = the<UserData>();
    user.setChatSet(Settings::text("playerChatSet" + std::to_string(user.uinfo.uid)));
    fetch(user.isInRoom() ? 0 : 1, {});
}

// One after the other, as they are added all at once, in the order in which they were said.
void ChatHistory::fetch(size_t source, Said said) {
    if (source < std::size(sources))
        return the<GameSocket>().send({sources[source].first}, [=, this](const Json& reply) mutable {
            for (const auto& message : reply) said.emplace_back(sources[source].second, from<ChatMessage>(message));
            fetch(source + 1, std::move(said));
        });
    std::sort(said.begin(), said.end(), [](const auto& a, const auto& b) {
        return std::pair(a.second.ts, a.second.fuser.uid) < std::pair(b.second.ts, b.second.fuser.uid);
    });
    for (const auto& [channel, message] : said) add(channel, message);
}
