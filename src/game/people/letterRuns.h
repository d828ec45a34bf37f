#pragma once
#include "core/text.h"

// A letter's text. Some describe their runs: RTE("words", 24, 255, 205, 74), the size and the colour behind the words.
// What isn't written like that is shown as it stands.
RteList letterRuns(const std::string& content);
