#pragma once
#include <SDL2/SDL_ttf.h>

#include <string>
#include <string_view>
#include <vector>

#include "Text.h"

// A face at a size in pixels.
struct Hand {
    Face face;
    int pixels;
};

// Consecutive letters that are drawn with the same font.
struct Stretch {
    std::string text, font;
    bool emoji;  // as pictures of emojiPixels
};
std::vector<Stretch> stretchesOf(std::string_view line, Hand hand);

TTF_Font* usualFont(Hand hand);
TTF_Font* fontOf(const Stretch& stretch, Hand hand, int outline = 0);
constexpr int emojiPixels = 109;

// Calligraphy is drawn bolder than letters to read.
bool isCalligraphy(const Stretch& stretch);
