#pragma once
#include <memory>
#include <string>

#include "geometry.h"

struct SDL_Surface;
struct SDL_Texture;

// A picture on the graphics card. Copies are cheap: they share it.
class Picture {
public:
    Picture() = default;

    // A name with a folder is a file; one without is a frame of the sheet folder.
    // One that can't be read is named in the log once and shows as a chequered square.
    static Picture load(const std::string& name);
    static void expect(const std::string& name);  // it will be loaded soon: it is read meanwhile
    static Picture from(SDL_Surface* pixels, float pixelsPerUnit = 1);
    static Picture white();  // a plain surface, for filled shapes

    explicit operator bool() const { return bool(pixels); }
    bool operator==(const Picture&) const = default;
    Size size() const { return pixels ? pixels->size : Size{}; }

    // Lets go of every picture that nobody shows.
    static void purge();

private:
    friend class Canvas;
    struct Pixels {
        std::shared_ptr<SDL_Texture> texture;
        Rect area;  // its share of the texture, in fractions from the top left
        Size size;
    };
    std::shared_ptr<const Pixels> pixels;
};
