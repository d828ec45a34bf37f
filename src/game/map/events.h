#pragma once

class Screen;
struct MarchRecord;

// While the map is there, what happens on it is told in the system's channel of the chat, and the greatest of it runs
// over the screen too.
void hearEvents(const Screen& map);

void tellApproach(const MarchRecord& march);  // of an army, to whom it attacks and to all others
