#include "ChatStrip.h"

#include "chatRuns.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "game/store/UserData.h"
#include "game/store/news.h"

namespace {
constexpr size_t mostLines = 50;
constexpr float lineWidth = 380;
constexpr float smallHeight = 92, largeHeight = 210;

bool isShown(ChatChannel channel) {
    const auto& chosen = the<UserData>().chatSet;
    return std::array{chosen.world, chosen.room, chosen.system, chosen.country}[size_t(channel)];
}
}  // namespace

void ChatStrip::create(const Screen& screen) {
    ui = screen.ui;
    large = false;
    ui["scv_chat"].setTouchable(false);
    screen.on("btn_pull", [this] { pull(); });
    const auto opened = the<TimeUtils>().getUnixTimeStamp();
    screen.hear([this, opened](const ChatLineAdded& added) {
        const auto* message = std::get_if<ChatMessage>(&added.line);
        if (added.channel == ChatChannel::room && message && message->ts >= opened &&
            !the<UserData>().isSelf(message->uid))
            showDot(true);
        if (isShown(added.channel)) add(UICommon::createRichtextSize(chatRuns(added.channel, added.line), lineWidth));
    });
}

void ChatStrip::add(const Ref<Node>& line) {
    auto& lines = ui.scroll("scv_chat").content();
    lines.add(line);
    if (lines.children().size() > mostLines) lines.children().front()->remove();
    arrange();
}

// The oldest line is at the top, and the latest one to be seen.
void ChatStrip::arrange() {
    auto& scroll = ui.scroll("scv_chat");
    float height = 0;
    for (const auto& line : scroll.content().children()) height += line->height();
    scroll.setInner({scroll.width(), height});
    float y = scroll.inner().height;
    for (const auto& line : scroll.content().children()) {
        line->setPosition({0, y});
        y -= line->height();
    }
    scroll.jumpToBottom();
}

// Somebody in this room has said something.
void ChatStrip::showDot(bool shown) { ui["btn_pull"].child("img_tip")->setVisible(shown); }

void ChatStrip::pull() {
    showDot(false);
    auto& strip = ui["pnl_chat"];
    if (strip.acting()) return;
    large = !large;
    ui["scv_chat"].setTouchable(large);
    setButtonPicture(ui.button("btn_pull"), large ? 1085 : 1084);
    const float before = strip.height(), after = large ? largeHeight : smallHeight;
    strip.run(act::follow(.25f, [=, this](float way) { setHeight(before + (after - before) * way); }));
}

void ChatStrip::setHeight(float height) {
    auto& strip = ui["pnl_chat"];
    strip.setSize({strip.width(), height});
    strip.layOut();
    arrange();
}
