#pragma once
#include <array>

#include "game/scene/Dlg.h"
#include "game/store/records/chats.h"

// A bubble to speak in that the player owns.
struct ChatFrame {
    int frame = 0;
    int64_t ets = 0;  // below 0 it never ends
    RECORD(frame, ets)
};

// What the player's messages wear, and which channels the main view shows.
class DlgChatSet : public Dlg {
public:
    using ChatSetting = ChatMessage::Sender::ChatSetting;

    DlgChatSet() : Dlg("DlgChatSet.csb") {}
    void onCreate() override;
    void onShow(const std::vector<ChatFrame>& frames, const ChatSetting& setting);
    void draw() override;

private:
    void turn(size_t number);
    void drawFrames(const std::vector<ChatFrame>& frames);
    void choose(int wanted);
    void confirm();

    // In the order in which the settings keep them.
    enum Switch { office, country, world, room, system, countryChannel };
    std::array<int, 6> btnStatus{};
    int frame = 1;                   // the bubble that he speaks in
    int vip = 1;                     // the one that is chosen here
    std::map<int, Ref<Node>> shown;  // the bubbles to choose from
};
