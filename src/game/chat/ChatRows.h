#pragma once
#include <array>

#include "game/speech/BubbleMenu.h"

class DlgChat;

// What stands in the lists of the chat: a row for each line, made when its channel is looked at, and kept.
class ChatRows {
public:
    explicit ChatRows(DlgChat& chat);

    void create();  // for new lists
    void refresh(ChatChannel channel, ScrollView& list, bool follows);
    void closeMenu() { menu.close(); }

private:
    Ref<Node> rowOf(ChatChannel channel, size_t index);
    Ref<Node> rowOf(const SystemChatLine& line);
    void openReport(const ChatMessage& message);

    DlgChat& chat;
    BubbleMenu menu;
    Ref<Widget> pattern;
    std::array<size_t, 4> next{};  // after the last line that has its row, by channel
};
