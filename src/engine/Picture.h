#pragma once
#include <memory>
#include <string>

#include "PictureFile.h"

struct SDL_Texture;

// A picture, which goes to the graphics card the first time that it is seen. Copies are cheap: they share it.
class Picture {
public:
    Picture() = default;

    // A name with a folder is a file; one without is a frame of the sheet folder.
    // One that can't be read is named in the log once and shows as a chequered square.
    static Picture load(const std::string& name);
    static Picture from(SDL_Surface* pixels, float pixelsPerUnit = 1);
    static Picture white();  // a plain surface, for filled shapes

    explicit operator bool() const { return bool(pixels); }
    bool operator==(const Picture&) const = default;
    Size size() const { return pixels ? pixels->size : Size{}; }

    // Lets go of every picture that nobody shows.
    static void purge();

    static bool onlySizes;  // where nothing is painted they are enough

private:
    friend class Canvas;
    struct Pixels {
        std::shared_ptr<SDL_Texture> texture;
        Rect area;  // its share of the texture, in fractions from the top left
        Size size;
        std::string name;
        std::shared_ptr<PictureReading> coming;  // until it is on the card
    };
    void bring() const;  // to the card
    std::shared_ptr<Pixels> pixels;
};
