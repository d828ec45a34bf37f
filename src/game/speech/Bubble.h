#pragma once
#include "core/Ui.h"
#include "core/text.h"
#include "game/store/records/chats.h"

// A message as it lies in a list: the speaker's head and name, and his words in the bubble that he has chosen.
class Bubble : public Panel {
public:
    // `pattern` is the layout "DlgChatItemLeft". A time that is told stands above.
    Bubble(const Widget& pattern, ChatMessage said, const std::string& time = "", float roomForTime = 0,
           bool toOne = false);

    const ChatMessage said;
    Ui ui;

    // As it was sent, or in the player's own language once that is known.
    void setTranslation(const std::string& text, const std::string& from);
    void showTranslation(bool translated);
    bool hasTranslation() const { return !translation.empty(); }
    bool isTranslated() const { return translated; }

private:
    void say(const RteList& words);
    void drawSpeaker(float room);

    std::string translation;
    bool translated = false;
    float above;
};
