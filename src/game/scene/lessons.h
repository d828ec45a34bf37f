#pragma once
#include <string>
#include <vector>

class Screen;

// How far the tutorial is: `tell(Lesson{...})`. The screen behind it shows what belongs to it.
struct Lesson {
    int guide, step;
    std::vector<int> cities;  // one or two: the map moves there, and stands still until the lessons are over
    bool speaks = false;      // false: it points at something
};
struct LessonsOver {
    int guide = 0;  // the one that ended them; 0 if they were broken off
};

// Hides these widgets during the lessons: they show the character who is speaking there.
void hideWhileTaught(const Screen& screen, const std::vector<std::string>& widgets);
