#pragma once
#include <benchmark/benchmark.h>

// The card draws on behind our back until somebody looks at the result.
void finishDrawing();
