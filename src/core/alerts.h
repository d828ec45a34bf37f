#pragma once
#include <functional>
#include <optional>

#include "text.h"

using Act = std::function<void()>;

// What a message shows beside its text.
struct AlertTip {
    int icon = 1040;
    Size size{71, 34};
    struct Pictures {
        int yes, no, icon;
    };
    std::optional<Pictures> pictures = {};  // of the buttons and the icon, by number, in place of the usual ones
};

// A message that the player has to read, for code that is no screen.
struct Notice {
    std::string text;
    Act read = {};
};

// A question to the player, in plain or rich text.
struct Question {
    std::string title;
    std::string text = "";
    RteList rich = {};  // in place of the text
    Act yes = {};
    Act no = {};
    std::string tip = "";                         // one more line
    std::string yesCaption = "", noCaption = "";  // shown if they contain a "|"; otherwise the pictures say it
    int yesPicture = 1050, noPicture = 1049;
    int icon = 0;               // beside the title
    bool onlyYes = false;       // neither a no nor a close button
    bool closeMeansNo = false;  // where the game can't go on without an answer
};
