#pragma once
#include <sys/types.h>

#include <functional>

#include "practice/Player.h"

// A player of their own for what is measured in a running game. The server gets ready for him when he arrives.
using Welcome = std::function<void(practice::Player& newcomer)>;
pid_t logIn(const Welcome& welcome);  // gives the process of the server
// And until the window shows it. Gives the slowest frame on the way, in milliseconds.
double waitUntil(const std::function<bool()>& holds);
