#pragma once
#include "core/text.h"

// The gateway's announcement, as runs of a rich text; none if there is nothing to announce.
void askForNews(std::function<void(const RteList& news)> told);

// Shows the news while a server is in maintenance, until `end`.
void showMaintenance(int64_t end);
void endMaintenance();  // before its time, when the player enters again
