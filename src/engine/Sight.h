#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "Node.h"

// A node and the visible part of its area, in scene coordinates.
struct Sight {
    Node* node;
    Rect area;
};
using Sights = std::vector<Sight>;

Sights look();  // everything on the stage, the foremost first, but the rows of a list in reading order

// A widget is found by its name or its text: "btn_set", "確定". "a/b" is a b anywhere inside an a.
const Sight* find(const Sights& seen, std::string_view path);
Node* search(Node& node, std::string_view path);  // finds hidden ones, too
std::string wordsOn(const Node& node);
