#pragma once
#include <set>
#include <string>

// What the tests of a run find out together, in whichever processes they run. Those named "AtLast" come when all others
// are over, and judge it.
void note(const std::string& line);
std::set<std::string> allNotes();
void forgetNotes();
