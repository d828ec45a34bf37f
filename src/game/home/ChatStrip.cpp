#include "ChatStrip.h"

#include <ranges>

#include "chatRuns.h"
#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "game/scene/stackLines.h"
#include "game/store/ChatHistory.h"
#include "game/store/RoleState.h"

namespace {
constexpr size_t mostLines = 50;
constexpr float lineWidth = 380;
constexpr float smallHeight = 92, largeHeight = 210;

bool isShown(ChatChannel channel) {
    const auto& chosen = the<RoleState>().chatSet;
    return std::array{chosen.world, chosen.room, chosen.system, chosen.country}[size_t(channel)];
}
}  // namespace

void ChatStrip::create(const Screen& screen) {
    ui = screen.ui;
    large = false;
    ui["scv_chat"].setTouchable(false);
    screen.on("btn_pull", [this] { pull(); });
    screen.hear([this](const ChatLookedAt&) { showDot(false); });
    screen.hear([this](const ChatToldAnew&) { ui.scroll("scv_chat").removeChildren(); });
    screen.hear([this](const ChatLineAdded& added) {
        const bool speaks = std::holds_alternative<ChatMessage>(added.line);
        if (added.channel == ChatChannel::room && speaks) showDot(the<ChatHistory>().hasRoomNews());
        if (isShown(added.channel)) add(UICommon::createRichtextSize(chatRuns(added.channel, added.line), lineWidth));
    });
}

void ChatStrip::add(const Ref<Node>& line) {
    addLine(ui.scroll("scv_chat"), line, mostLines);
    showLatest();
}

// Small, it begins with a whole line: it shows as many as fit, three short ones at least.
void ChatStrip::showLatest() {
    constexpr float border = 6, narrowest = 2;
    auto& list = ui.scroll("scv_chat");
    const float room = ui["pnl_chat"].height() - 2 * border;
    float height = 0;
    for (const auto& line : list.content().children() | std::views::reverse) {
        if (height + line->height() > room + 2 * (border - narrowest)) break;
        height += line->height();
    }
    const bool cuts = !large && height > 0 && list.inner().height > room;
    list.setSize({list.width(), cuts ? height : room});
    list.setY(border + (room - list.height()) / 2);
    list.jumpToBottom();
}

// Somebody else in this room has said something.
void ChatStrip::showDot(bool shown) { BtnClickActions::showDot(Ui(ui["btn_pull"])["img_tip"], shown); }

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
    stackLines(ui.scroll("scv_chat"));
    showLatest();
}
