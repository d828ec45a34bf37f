#pragma once
#include <random>

#include "practice/Player.h"

// What may happen to a player at any time, whatever he is looking at.
class Happenings {
public:
    explicit Happenings(practice::Player& me) : me(me) {}
    void all(unsigned seed);  // one of each kind

private:
    size_t below(size_t count) { return uint64_t(random()) * count >> 32; }  // alike with every library
    void goods();
    void aGeneral();
    void aLetter();
    void people();
    void aPurchase();
    void deeds();
    void aRise();

    practice::Player& me;
    std::mt19937 random;
};
