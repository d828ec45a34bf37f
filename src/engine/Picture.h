#pragma once
#include <memory>
#include <string>

#include "PictureFile.h"

struct Pixels;

// A picture. It is read and goes to the graphics card once it is seen, or nearly. Copies are cheap: they share it.
class Picture {
public:
    Picture() = default;

    // A name with a folder is a file; one without is a frame of the sheet folder.
    // One that can't be read is named in the log once and shows as a chequered square.
    static Picture load(const std::string& name);
    static void expect(const std::string& name);  // reads the one that is about to be seen
    static Picture from(Surface pixels, float pixelsPerUnit = 1);
    static Picture white();  // a plain surface, for filled shapes

    explicit operator bool() const;  // what came from no file is gone with the card that held it
    bool operator==(const Picture&) const = default;
    Size size() const;

    // Lets go of every picture that nobody shows.
    static void purge();

    static bool onlySizes;  // where nothing is painted they are enough

private:
    friend class Canvas;
    std::shared_ptr<Pixels> pixels;
};
