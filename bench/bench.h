#pragma once
#include <benchmark/benchmark.h>

#include <functional>
#include <string>

// Waits for the graphics card, which draws on in the background. A hidden stage does so by itself.
void finishDrawing();

// How long a player waits for the next picture, whose parts may take several frames to load.
void showPicture(float elapsed = 1 / 30.f);

// The CPU time of the main thread, whatever else runs on the machine.
double threadSeconds();
void measure(benchmark::State& state, const std::function<void()>& work);

// In milliseconds, while a player in the lobby goes through 200 generals and the codex.
double slowestFrameOfGenerals();

// While others say 500 things a minute.
struct ChatCosts {
    double closed;  // in cores, beyond a quiet lobby
    double open;    // in milliseconds, the slowest frame
};
ChatCosts costsOfChat();

// The file of a picture, 64 by 64, each number in a colour of its own.
std::string discFile(int number);
