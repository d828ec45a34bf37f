#pragma once
#include <string_view>

#include "engine/geometry.h"

// The game's colours, by what they are for. Code says `palette("cream")`, a layout ink="cream".
struct NamedColor {
    std::string_view name;
    Color color;
};
constexpr NamedColor namedColors[] = {
    {"white", {255, 255, 255}},   // bright signs
    {"ivory", {255, 246, 220}},   // words on the darkest ground
    {"cream", {255, 233, 184}},   // words on lacquer
    {"linen", {243, 229, 192}},   // words on dark wood
    {"wheat", {240, 217, 174}},   // quieter words there
    {"sand", {217, 201, 168}},    // what matters less
    {"tan", {210, 175, 130}},     // labels beside their values
    {"bronze", {216, 169, 117}},  // the same on bronze
    {"dust", {138, 116, 88}},     // what is closed or over
    {"ink", {58, 36, 25}},        // words on parchment
    {"umber", {107, 74, 46}},     // quieter words there
    {"wine", {124, 31, 24}},      // headings on parchment
    {"soot", {42, 15, 8}},        // outlines of words on lacquer
    {"night", {28, 17, 11}},      // outlines of words on pictures
    {"tar", {32, 22, 8}},         // outlines of toasts
    {"gold", {255, 205, 74}},     // what is precious
    {"amber", {193, 147, 58}},    // the same on parchment
    {"orange", {255, 159, 73}},   // what is chosen
    {"red", {255, 0, 0}},         // what is missing or forbidden
    {"brick", {168, 50, 42}},     // the same on parchment
    {"coral", {255, 138, 106}},   // the same on lacquer
    {"salmon", {255, 183, 160}},  // what others do to the player
    {"green", {138, 255, 0}},     // what is there or allowed
    {"lime", {192, 255, 0}},      // gains
    {"leaf", {159, 224, 122}},    // the same on lacquer
    {"mint", {214, 255, 156}},    // gains on dark ground
    {"moss", {63, 122, 42}},      // the same on parchment
    {"fern", {47, 107, 42}},      // gains there
    {"steel", {169, 184, 204}},   // armour and arms
    {"slate", {143, 163, 189}},   // the same, further off
    {"ice", {223, 233, 255}},     // water and frost
    {"plum", {138, 42, 90}},      // consorts
};

consteval Color palette(std::string_view name) {
    for (const auto& known : namedColors)
        if (known.name == name) return known.color;
    throw "no colour has this name";
}
