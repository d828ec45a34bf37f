#pragma once
#include "PictureFile.h"

// Pictures are read in other threads while the screen that needs them is still being put together.
namespace picturesAhead {
void expect(const std::string& file);       // it will be taken soon
PictureFile take(const std::string& file);  // waits for it, or reads it now
void forget();
}  // namespace picturesAhead
