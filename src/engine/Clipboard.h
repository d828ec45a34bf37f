#pragma once
#include <string>

// The text that the player has copied last, in whichever program.
class Clipboard {
public:
    static std::string text();
    static void set(const std::string& text);
};
