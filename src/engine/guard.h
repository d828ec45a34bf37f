#pragma once
#include <cstdint>
#include <functional>
#include <string>

// Called with each error that ended a callback: its message and where it was thrown.
using ErrorHandler = std::function<void(const std::string& message, const std::string& trace)>;
void onError(ErrorHandler handler);

// Runs a callback; an error in it is reported and ends that callback alone. Tells whether all went well.
bool guarded(const std::function<void()>& callback);

// The number of the event that the main loop is handling: a tap, a timer, a message from the network.
int64_t turn();

// One line in the program's log, in every build.
void logLine(const std::string& text);
