#pragma once
#include <functional>

#include "PictureFile.h"

// Pictures are read in other threads while the screen that needs them is still being put together.
namespace picturesAhead {
void expect(const std::string& file);       // it will be taken soon
PictureFile take(const std::string& file);  // waits for it, or reads it now
void forget();

// Where nothing is painted, the sizes of pictures are enough, until a picture of the screen is wanted after all.
extern bool onlySizes;
void putOff(std::weak_ptr<const void> whose, std::function<void()> reading);
void readNow();
}  // namespace picturesAhead
