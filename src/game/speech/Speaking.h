#pragma once
#include <string>

// Whether the player has learned the game. If not, he reads why he can't speak yet.
bool maySpeak();

// The rules of a place where players write to each other.
class Speaking {
public:
    bool allows(const std::string& text) const;  // if not, he reads why
    void spoke();                                // the next message has to wait a little

private:
    double last = -1e9;  // by a clock that nobody can set
};
