#include "chatRuns.h"

#include "core/UICommon.h"
#include "core/pictures.h"
#include "game/speech/chatWords.h"

namespace {
constexpr int icons[] = {1051, 1052, 1050, 1186};
constexpr float stripSize = 22;
constexpr Color white;

RteList stripRuns(const ChatMessage& message) {
    RteList runs{tagOf(message.fuser, stripSize), nameOf(message.fuser, stripSize, {255, 231, 97})};
    auto words = reportRuns(message, stripSize, white);
    if (words.empty() && message.fuser.vip) words = UICommon::setRTEEmoji(message.msg, utfEmoji(message.msg), white);
    if (words.empty()) words = {{message.msg, stripSize, white}};
    runs.insert(runs.end(), words.begin(), words.end());
    return runs;
}

RteList stripRuns(const SystemChatLine& line) {
    auto runs = TEXT_RTE(line.text, line.colors, stripSize, line.names);
    for (auto& run : runs) run.underlined = false;  // a tap opens the chat
    return runs;
}
}  // namespace

RteList chatRuns(ChatChannel channel, const ChatLine& line) {
    auto runs = std::visit([](const auto& told) { return stripRuns(told); }, line);
    runs.insert(runs.begin(), {"", 0, {}, false, make<Image>(iconPicture(icons[size_t(channel)]))});
    return runs;
}
