#pragma once
#include "core/text.h"

// The gateway's announcement, as runs of a rich text; none if there is nothing to announce.
void askForNews(std::function<void(const RteList& news)> told);

// A server rests until then: the player reads the news meanwhile.
void showMaintenance(int64_t end);
void endMaintenance();  // when he enters again
