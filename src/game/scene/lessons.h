#pragma once
#include <vector>

// How far the tutorial is: `tell(Lesson{...})`. The screen behind it shows what belongs to it.
struct Lesson {
    int guide, step;
    std::vector<int> cities;  // one or two: the map moves there, and stands still until the lessons are over
};
struct LessonsOver {
    int guide = 0;  // the one that ended them; 0 if they were broken off
};
