#pragma once
#include <string>

#include "engine/Widget.h"

// A general has risen: his card stands in a glow for a moment, and what is new on it is struck into it.
void shine(Widget& card, const std::string& gained);
