#pragma once
#include <filesystem>
#include <string>

// Draws an SVG text into a PNG file, a pixel to a unit of its width and height.
void drawSvg(const std::string& svg, const std::filesystem::path& to);
