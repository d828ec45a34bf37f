#pragma once

#include <functional>

// The one clock of the program. A test sets it once and steps it from then on.
class Clock {
public:
    static double now();     // Unix time in seconds, as the device has it
    static double steady();  // seconds since some moment; never jumps back
    static void set(double now);
    static void step(double seconds);
    static void onStep(std::function<void()> listener);  // for others that follow it, such as a server in the test
    static bool stepped();                               // whether a test controls it
};
