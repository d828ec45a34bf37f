#pragma once
#include <filesystem>
#include <string>

// What a picture depends on beside its drawing: whoever changes how they are packed changes this too.
constexpr auto packing = "palette 95";

// Draws an SVG text into a .png or .jpg file, so many pixels to a unit of its width and height.
void drawSvg(const std::string& svg, const std::filesystem::path& to, double sharpness = 1);
