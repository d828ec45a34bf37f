#pragma once
#include "ChatRows.h"
#include "game/scene/Dlg.h"
#include "game/speech/Drafts.h"
#include "game/speech/Speaking.h"

// The chat, over the left side of the screen: four channels to read, three of them to write in. What was said lies in
// the `ChatHistory`, whether this is open or not.
class DlgChat : public Dlg {
public:
    DlgChat() : Dlg("DlgChat.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;
    void onExit() override;  // slides out before it closes
    void onClose() override;
    void clear() override { cleanImgTranslate(); }

    void cleanImgTranslate() { rows.closeMenu(); }

private:
    void changButton(ChatChannel channel);
    void refreshChat(ChatChannel channel);
    void drawRoomDot() const;
    void lock();
    void drawLock() const;

    int64_t reader() const;  // of what is typed now
    void drawField() const;
    void sendChatMsg();
    void openSettings() const;

    ChatChannel nowchannel = ChatChannel::world;
    bool lockScreen = false, leaving = false;
    Speaking speaking;
    Drafts drafts;
    ChatRows rows{*this};
};
