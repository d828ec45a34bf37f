#include "ChatRows.h"

#include "DlgChat.h"
#include "core/UICommon.h"
#include "core/listeners.h"
#include "core/localTime.h"
#include "core/palette.h"
#include "core/tell.h"
#include "game/reports/DlgWeekReport.h"
#include "game/scene/stackLines.h"
#include "game/scene/wishes.h"
#include "game/speech/chatWords.h"
#include "game/store/ChatHistory.h"

namespace {
// In the room's channel the time is shown after a pause, or when the speaker changes.
std::string timeAbove(const std::deque<ChatLine>& lines, size_t index) {
    constexpr int64_t pause = 900;
    const auto& message = std::get<ChatMessage>(lines[index]);
    const auto* before = index ? std::get_if<ChatMessage>(&lines[index - 1]) : nullptr;
    if (before && before->fuser.uid == message.fuser.uid && std::abs(message.ts - before->ts) <= pause) return "";
    return timeText(message.ts, "%Y-%m-%d %H:%M:%S");
}
}  // namespace

ChatRows::ChatRows(DlgChat& chat) : chat(chat), menu(chat) {}

void ChatRows::create() {
    pattern = loadItem("DlgChatItemLeft.csb");
    next = {};
}

void ChatRows::refresh(ChatChannel channel, ScrollView& list, bool follows) {
    const auto& history = the<ChatHistory>();
    const size_t first = history.gone(channel), end = first + history.lines(channel).size();
    auto& made = next[size_t(channel)];
    const auto& rows = list.content().children();
    const size_t kept = made > first ? made - first : 0;
    while (rows.size() > kept) rows.front()->remove();
    if (made == end) return stackLines(list);
    for (made = std::max(made, first); made < end; ++made)
        addLine(list, rowOf(channel, made - first), history.lines(channel).size());
    if (follows) list.jumpToBottom();
}

Ref<Node> ChatRows::rowOf(ChatChannel channel, size_t index) {
    const auto& lines = the<ChatHistory>().lines(channel);
    if (const auto* told = std::get_if<SystemChatLine>(&lines[index])) return rowOf(*told);
    constexpr float roomForTime = 13.5f;
    const bool isRoom = channel == ChatChannel::room;
    auto row = make<Bubble>(*pattern, std::get<ChatMessage>(lines[index]), isRoom ? timeAbove(lines, index) : "",
                            isRoom ? roomForTime : 0);
    auto& bubble = *row;
    addClickEventListener(bubble.ui["img_player"], [this, uid = bubble.said.fuser.uid] { tell(ShowLord{chat, uid}); });
    if (bubble.said.log > 0)
        addClickEventListener(bubble.ui["pnl_msg"], [this, &bubble] { openReport(bubble.said); });
    else
        addClickEventListener(bubble.ui["img_msgback"], [this, &bubble] { menu.setTranslate(bubble); });
    return row;
}

Ref<Node> ChatRows::rowOf(const SystemChatLine& line) {
    constexpr float width = 390, gap = 3, edge = 4;
    auto words = TEXT_RTE(line.text, line.colors, line.size, line.names);
    words.insert(words.begin(), {{TEXT("【系統】"), 24, palette("tan")},
                                 {"【" + timeText(line.ts, "%H:%M") + "】", 24, palette("tan")}});
    const auto text = UICommon::createRichtextSize(words, width);
    auto row = make<Panel>();
    row->setSize({width + 2 * edge, text->height() + gap});
    text->setPosition({edge, row->height()});
    row->add(text);
    if (line.cid)
        addClickEventListener(*row, [this, cid = line.cid] {
            tell(CentreOn{cid});
            chat.onExit();
        });
    return row;
}

// ---- What a touch leads to

void ChatRows::openReport(const ChatMessage& message) {
    if (message.type == weeklyReport) return DlgWeekReport::openShared(chat, message.log, message.fuser.uid);
    const WatchBattle battle{.id = message.log, .mode = message.type, .sid = message.sid};
    chat.onClose();
    tell(battle);
}
