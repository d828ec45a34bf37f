#include "Conversation.h"

#include "DlgFriends.h"
#include "core/listeners.h"
#include "core/localTime.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/reports/DlgWeekReport.h"
#include "game/scene/stackLines.h"
#include "game/speech/chatWords.h"
#include "game/speech/offerPaste.h"
#include "game/store/Friends.h"
#include "game/store/RoleState.h"

Conversation::Conversation(DlgFriends& dialog) : dialog(dialog), menu(dialog) {}

void Conversation::create() {
    left = loadItem("DlgFriendsTalkLeft.csb");
    right = loadItem("DlgFriendsTalkRight.csb");
    partner = 0;
    drafts = {};
    dialog.on("btn_send", [this] { sendChatMsg(); });
    offerPaste(dialog, "text_send");
}

void Conversation::askFrame() {
    dialog.ui["img_paste"].hide();
    dialog.ask({"Chat@getChatSetting"}, [this](const Json& setting) {
        const int frame = from<ChatMessage::Sender::ChatSetting>(setting).frame;
        if (std::exchange(myframe, frame) == frame) return;
        dialog.ui.scroll("scv_friends").removeChildren();
        refreshChat();
    });
}

// ---- What was said

void Conversation::ViewGameRefreshChat(int64_t uid) {
    if (std::exchange(partner, uid) != uid) closeMenu();
    drafts.turnTo(dialog.ui.field("text_send"), uid);
    if (uid) the<Friends>().fetchHistory(uid);
}

// The rows that stand there already stay. Those of somebody else, and those that have become too old, go.
void Conversation::refreshChat() {
    const auto said = the<Friends>().conversation(partner);
    auto& list = dialog.ui.scroll("scv_friends");
    const auto& rows = list.content().children();
    const auto isFirst = [&said](const Ref<Node>& row) {
        return !said.empty() && isSame(dynamic_cast<Bubble&>(*row).said, said.front());
    };
    while (!rows.empty() && !isFirst(rows.front())) rows.front()->remove();
    const bool hasNew = rows.size() < said.size();
    for (size_t i = rows.size(); i < said.size(); ++i)
        addLine(list, rowOf(said[i], i ? said[i - 1].ts : 0), said.size());
    hasNew ? list.jumpToBottom() : stackLines(list);
    dialog.ui["lb_quiet"].setVisible(said.empty());
}

Ref<Node> Conversation::rowOf(ChatMessage message, int64_t before) {
    constexpr int64_t pause = 900;
    const bool isOwn = message.uid == the<RoleState>().uinfo.uid;
    if (isOwn) message.fuser.chatSetting.frame = myframe;
    const auto time = message.ts - before > pause ? timeText(message.ts, "%Y-%m-%d %H:%M:%S") : "";
    auto row = make<Bubble>(isOwn ? *right : *left, message, time, 0, true);
    auto& bubble = *row;
    if (isOwn) {
        bubble.ui["img_msgback"].setScale({-1, 1});
        if (myframe == 1) bubble.ui.image("img_msgback").setPicture("resources/panel/border_075.png");
    }
    if (message.log > 0)
        addClickEventListener(bubble.ui["pnl_msg"], [this, &bubble] { openReport(bubble.said); });
    else
        addClickEventListener(bubble.ui["img_msgback"], [this, &bubble] { menu.setTranslate(bubble); });
    return row;
}

void Conversation::openReport(const ChatMessage& message) {
    if (message.type != weeklyReport)
        return dialog.watch({.id = message.log, .mode = message.type, .sid = message.sid});
    DlgWeekReport::openShared(dialog, message.log, message.uid ? message.uid : message.fuser.uid);
}

// ---- Speaking

// A message is shown once the server has accepted it. A refused one returns to the field.
void Conversation::sendChatMsg() {
    closeMenu();
    dialog.ui["img_paste"].hide();
    auto& field = dialog.ui.field("text_send");
    const auto text = field.text();
    if (!maySpeak()) return;
    if (!partner) return showTextTip(TEXT("請選擇正確的好友，才能發起聊天"));
    if (!speaking.allows(text)) return;
    speaking.spoke();

    const auto& me = the<RoleState>().uinfo;
    ChatMessage message{.msg = text, .ts = now(), .uid = me.uid};
    merge(message.fuser, me);
    message.fuser.uid = partner;  // whose conversation it belongs to
    dialog.claim({"Chat@friendChat", partner, text},
                 {.counted = [message](const Json&) { the<Friends>().addFriendChatInfo(message); },
                  .refused = [=, this, &field, to = partner] { drafts.giveBack(field, to, text); }});
    field.setText("");
}
