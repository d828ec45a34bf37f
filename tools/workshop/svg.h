#pragma once
#include <filesystem>
#include <string>

// Pictures are made again when this changes. Change it together with the way they are packed.
constexpr auto packing = "palette 95";

// Draws an SVG text into a .png or .jpg file, so many pixels to a unit of its width and height.
void drawSvg(const std::string& svg, const std::filesystem::path& to, double sharpness = 1);
