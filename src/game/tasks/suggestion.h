#pragma once
#include "core/Ui.h"

// The last panel of both lists of questions.
constexpr int longestSuggestion = 200;
void drawSuggestion(const Ui& ui, const std::string& prompt);
