#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Node.h"

// What of a node shows, in scene coordinates.
struct Sight {
    Node* node;
    Rect area;
};
using Sights = std::vector<Sight>;

Sights look();  // everything on the stage, the foremost first, but the rows of a list as they are read

// A widget is meant by its name or by the words on it: "btn_set", "確定". "a/b" is a b that lies somewhere on an a.
const Sight* find(const Sights& seen, std::string_view path);
Node* search(Node& node, std::string_view path);  // whether it shows or not
std::string wordsOn(const Node& node);
