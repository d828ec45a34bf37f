#pragma once
#include <filesystem>

#include "hall.h"

// Writes a sound as an MP3 file of about so many kilobits a second.
void writeMp3(const std::filesystem::path& to, const Stereo& sound, int kilobits);
