#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

// What the open dialogs show: words, pictures, colours, and what can be pressed, each by its place. The rows of a list
// go by their first words, whatever their order is; typed text is the player's own.
struct Appearance {
    std::map<std::string, std::string> things;
    std::set<std::string> longLists;  // that show only a part of their rows

    static Appearance now();
};

// The places where they differ, with a line for each. A long list may have scrolled some of its rows out of sight, and
// a dialog that only one of them has counts nothing.
std::map<std::string, std::string> differences(const Appearance& open, const Appearance& fresh);

// The words by which one tells a list's row from the others: those at its top left.
std::string titleOf(const class Node& row);

std::string nameOf(const class Dlg& dialog);  // its class
std::vector<const Dlg*> dialogsInSight();     // alerts too
