#pragma once
#include <memory>
#include <string>
#include <vector>

#include "PictureReading.h"

struct SDL_Rect;
struct SDL_Texture;

// The pixels of a picture, on their way from a file or a text to a texture on the graphics card.
struct Pixels {
    Size size;         // in design units
    std::string name;  // of its file
    Rect place;        // of a piece within the whole, in pixels
    std::shared_ptr<PictureReading> reading;
    Surface surface = own(nullptr);  // what was read, until it is uploaded
    int card = cards;                // which graphics card has the pieces or the texture, counted by `cards`
    std::vector<std::shared_ptr<Pixels>> pieces;
    std::shared_ptr<SDL_Texture> texture;
    Rect area;      // its share of the texture, in fractions from the top left
    Size inPixels;  // of that share

    bool isNew() const;
    void begin();  // starts reading in another thread
    bool isRead() const;
    bool bring(double seconds);  // uploads it, unless reading takes longer
    void open();                 // its file
    void take(std::vector<PicturePiece> all);
    void lie(std::shared_ptr<SDL_Texture> on, const SDL_Rect& at);
    SDL_Rect inTexture() const;
    std::shared_ptr<Pixels> reduced(int halvings) const;  // to half the size, a quarter and so on

    static void purge();     // frees unused textures
    static void loseCard();  // all its textures are gone
    static int cards;        // how many were lost so far
};
