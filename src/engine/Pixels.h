#pragma once
#include <memory>
#include <string>
#include <vector>

#include "PictureReading.h"

struct SDL_Rect;
struct SDL_Texture;

// What a picture shows, on its way from a file or a text to the graphics card.
struct Pixels {
    Size size;         // in design units
    std::string name;  // of its file
    Rect place;        // of a piece within the whole, in pixels
    std::shared_ptr<PictureReading> reading;
    Surface surface = own(nullptr);  // what has been read, until it is on the card
    int card = cards;                // which holds either pieces or a texture
    std::vector<std::shared_ptr<Pixels>> pieces;
    std::shared_ptr<SDL_Texture> texture;
    Rect area;      // its share of the texture, in fractions from the top left
    Size inPixels;  // of that share

    bool isNew() const;
    void begin();  // other threads read it
    bool isRead() const;
    bool bring(double seconds);  // to the card, unless reading takes longer
    void open();                 // its file
    void take(std::vector<PicturePiece> all);
    void lie(std::shared_ptr<SDL_Texture> on, const SDL_Rect& at);
    SDL_Rect inTexture() const;
    std::shared_ptr<Pixels> reduced(int halvings) const;  // to half the size, a quarter and so on

    static void purge();     // gives back what nobody uses
    static void loseCard();  // with all that it holds
    static int cards;        // so many have been lost
};
