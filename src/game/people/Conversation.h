#pragma once
#include "game/speech/BubbleMenu.h"
#include "game/speech/Drafts.h"
#include "game/speech/Speaking.h"

class DlgFriends;

// What the player and the one chosen in the friends' dialog have written to each other.
class Conversation {
public:
    explicit Conversation(DlgFriends& dialog);

    void create();
    void askFrame();
    void ViewGameRefreshChat(int64_t uid);  // 0 is nobody
    void refreshChat();
    void closeMenu() { menu.close(); }
    void clear() { speaking = {}; }

private:
    Ref<Node> rowOf(ChatMessage message, int64_t before);
    void openReport(const ChatMessage& message);
    void sendChatMsg();

    DlgFriends& dialog;
    BubbleMenu menu;
    Speaking speaking;
    Drafts drafts;
    Ref<Widget> left, right;  // the patterns of the other's words and of his own
    int64_t partner = 0;
    int myframe = 1;
};
