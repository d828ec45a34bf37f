#include "Bubble.h"

#include <algorithm>

#include "chatWords.h"
#include "core/UICommon.h"
#include "game/scene/bubbles.h"
#include "game/scene/faces.h"

namespace {
constexpr Color ink{100, 70, 32};
constexpr float wrap = 275;

// The usual one; those that are bought have ornate edges.
Slices edgesOf(int bubble) {
    constexpr Slices plain{50, 26, 26, 26}, ornate{56, 34, 34, 34};
    return bubble > 1 ? ornate : plain;
}

// Emoji bring their own colours; a star or a rare character among them is written in ink.
RteList wordsOf(const std::string& text) { return {{text, 24, ink}}; }
}  // namespace

Bubble::Bubble(const Widget& pattern, ChatMessage message, const std::string& time, float roomForTime, bool toOne)
    : said(std::move(message)), ui(add(cloneOf(pattern))), above(roomForTime) {
    const auto& speaker = said.fuser;
    const auto tag = tagOf(speaker, 18), name = nameOf(speaker, 20, {245, 215, 131});
    for (const auto& [widget, run] : {std::pair("tf_office", tag), std::pair("tf_name", name)}) {
        ui.label(widget).setText(run.text);
        ui.label(widget).setTextColor(run.color);
    }
    ui.label("Text_Time").setText(time);
    ui.image("img_player").setPicture(lordFace(speaker.force));
    ui.image("img_msgback").setPicture(bubblePicture(speaker.chatSetting.frame));
    ui.image("img_msgback").setSlices(edgesOf(speaker.chatSetting.frame));

    const auto report = reportRuns(said, 24, ink, toOne);
    say(report.empty() ? wordsOf(said.msg) : report);
}

void Bubble::say(const RteList& words) {
    constexpr float lowest = 20, aroundWords = 80, besideWords = 51, nameLine = 24;
    auto text = UICommon::createRichtextSize(words, wrap);
    const Size size{text->width(), std::max(text->height(), lowest)};
    const float height = size.height + aroundWords;
    auto& row = *children().front();
    setSize({row.width(), height + above});
    row.setSize(Panel::size());
    ui["pnl_node"].setSize({row.width(), height});
    row.layOut();
    drawSpeaker(row.width() - (translated ? ui["Text_transtate"].drawnSize().width + 16 : 0));
    const auto edges = edgesOf(said.fuser.chatSetting.frame);
    ui["img_msgback"].setSize({std::max(size.width + besideWords, edges.left + edges.right), height - nameLine});

    auto& place = ui["pnl_msg"];
    place.setSize(size);
    place.removeChildren();
    text->setPosition({0, size.height});
    place.add(text);
}

// His title and name share the line with the note of a translation.
void Bubble::drawSpeaker(float room) {
    auto &tag = ui["tf_office"], &name = ui["tf_name"];
    UICommon::setUIsleftPos2({&tag, &name}, 3);
    const float from = tag.position().x, apart = name.position().x - from;
    const float size = std::min(1.f, (room - from) / (apart + name.drawnSize().width));
    for (auto* part : {&tag, &name}) part->setScale(size);
    name.setX(from + apart * size);
}

void Bubble::setTranslation(const std::string& text, const std::string& from) {
    translation = text;
    ui.label("Text_transtate").setText(TEXT("由{1}翻譯", from));
}

void Bubble::showTranslation(bool show) {
    translated = show;
    ui["Text_transtate"].setVisible(show);
    say(wordsOf(show ? translation : said.msg));
}
