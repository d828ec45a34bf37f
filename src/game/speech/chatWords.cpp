#include "chatWords.h"

#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/words/consorts.h"

TextRun tagOf(const ChatMessage::Sender& speaker, float size) {
    const auto& country = speaker.country;
    const auto* office = the<ConfigData>().data.cfg_office.find(speaker.office);
    if (speaker.chatSetting.showOffice == 1 && office) return {"[" + office->name + "]", size, {255, 149, 36}};
    if (speaker.chatSetting.showOffice != 2 || country.name.empty()) return {"", size};
    auto title = "[" + country.name + "]";
    if (country.position == 1 && country.type == 1) title = TEXT("[{1}天子]", country.name);
    if (country.position == 1 && country.type == 2) title = TEXT("[{1}王]", country.name);
    return {title, size, ConfigColor::getColorById(country.color % 40).value_or(Color())};
}

TextRun nameOf(const ChatMessage::Sender& speaker, float size, Color ink) {
    constexpr int consort = 4;
    if (speaker.country.position != consort) return {speaker.uname + ":", size, ink};
    return {consortTitle(speaker.uname) + ":", size, {239, 103, 228}};
}

RteList reportRuns(const ChatMessage& message, float size, Color ink, bool withOne) {
    if (message.log <= 0) return {};
    const bool weekly = message.type == weeklyReport;
    const auto toAll = weekly ? TEXT("<1>我分享了一份<2N>上週戰報") : TEXT("<1>我分享了一份<2N>戰報");
    const auto toOne = weekly ? TEXT("<1>我分享了一份<2N>上週戰報<3>給你") : TEXT("<1>我分享了一份<2N>戰報<3>給你");
    return TEXT_RTE(withOne ? toOne : toAll, {ink, {237, 106, 0}, ink}, size);
}
