#pragma once
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "PictureFile.h"

// A large picture is split: uploading all of it would take longer than one frame.
struct PicturePiece {
    Rect place;  // in pixels from the top left
    Surface pixels;
};
std::vector<PicturePiece> inPieces(Surface picture);

// With an incomplete file, the image library may never return.
bool isWhole(std::string_view file);

// Reads the pixels of a file in another thread.
class PictureReading {
public:
    explicit PictureReading(std::string path) : path(std::move(path)) {}
    static void begin(const std::shared_ptr<PictureReading>& picture);
    bool endsWithin(double seconds) const;
    std::vector<PicturePiece> take() { return pieces.get(); }  // none if the file is broken

private:
    void read();

    std::string path;
    bool begun = false;
    std::promise<std::vector<PicturePiece>> result;
    std::future<std::vector<PicturePiece>> pieces = result.get_future();
};
