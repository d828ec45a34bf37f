#pragma once
#include <filesystem>

#include "Wave.h"

// Writes a wave, or two for the left and the right, as an MP3 file of about so many kilobits a second.
void writeMp3(const std::filesystem::path& to, const std::vector<Wave>& sides, int kilobits);
