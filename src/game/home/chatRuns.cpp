#include "chatRuns.h"

#include "core/UICommon.h"
#include "core/fillRuns.h"
#include "core/pictures.h"
#include "game/store/ConfigColor.h"
#include "game/store/ConfigData.h"

namespace {
constexpr int icons[] = {1051, 1052, 1050, 1186};
constexpr float stripSize = 22;
constexpr int weeklyReport = 100;

TextRun officeTag(const ChatMessage::Sender& sender) {
    const auto* office = the<ConfigData>().data.cfg_office.find(sender.office);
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

RteList stripRuns(const ChatMessage& message) {
    RteList runs;
    const auto& sender = message.fuser;
    if (sender.chatSetting.showOffice == 1 && sender.office) runs.push_back(officeTag(sender));
    if (sender.chatSetting.showOffice == 2 && !sender.country.name.empty()) runs.push_back(countryTag(sender.country));
    runs.push_back(nameOf(sender));
    for (const auto& run : wordsOf(message)) runs.push_back(run);
    return runs;
}

RteList stripRuns(const SystemChatLine& line) {
    auto runs = TEXT_RTE(line.text, line.colors, stripSize);
    fillRuns(runs, line.names);
    return runs;
}
}  // namespace

RteList chatRuns(ChatChannel channel, const ChatLine& line) {
    auto runs = std::visit([](const auto& told) { return stripRuns(told); }, line);
    runs.insert(runs.begin(), {"", 0, {}, false, make<Image>(iconPicture(icons[size_t(channel)]))});
    return runs;
}
