#pragma once
#include "core/text.h"

// The rules of a topic, a run for each line. The screens know their topic's name.
RteList helpPage(const std::string& topic);
