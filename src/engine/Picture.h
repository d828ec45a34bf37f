#pragma once
#include <memory>
#include <string>

#include "PictureFile.h"

struct Pixels;

// A picture, loaded and uploaded to the graphics card when it is about to be seen. Copies are cheap: they share it.
class Picture {
public:
    Picture() = default;

    // A name with a folder is a file; one without is in the folder `sheet`.
    // One that can't be read is named in the log once and shows as a chequered square.
    static Picture load(const std::string& name);
    static void expect(const std::string& name);  // starts loading one that will soon be seen
    static Picture from(Surface pixels, float pixelsPerUnit = 1);
    static Picture white();  // a plain surface, for filled shapes

    explicit operator bool() const;  // a picture that came from no file is lost with its graphics card
    bool operator==(const Picture&) const = default;
    Size size() const;

    // Frees the pictures that nobody shows.
    static void purge();

    static bool onlySizes;  // true where nothing is painted: pixels aren't loaded then

private:
    friend class Canvas;
    std::shared_ptr<Pixels> pixels;
};
