#pragma once
#include <string>

// Not before he has learned the game; then he reads why.
bool maySpeak();

// The rules of a place where players write to each other.
class Speaking {
public:
    bool allows(const std::string& text) const;  // if not, he reads why
    void spoke();                                // the next message has to wait a little

private:
    double last = -1e9;  // by a clock that nobody can set
};
