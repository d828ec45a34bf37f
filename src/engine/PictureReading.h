#pragma once
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "PictureFile.h"

// A large picture comes in pieces: one frame would be too short to bring all of it to the card.
struct PicturePiece {
    Rect place;  // in pixels from the top left
    Surface pixels;
};
std::vector<PicturePiece> inPieces(Surface picture);

// The image library may try for ever to make sense of a file that isn't.
bool isWhole(std::string_view file);

// The pixels of a file, which other threads read.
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
