#pragma once
#include <filesystem>
#include <vector>

#include "formula.h"

// An SVG drawing with formulas in it. Its first line tells what it takes: "<!-- caption ink=#333 tone=lacquer|pine -->"
// takes a caption, an ink that is #333 if nothing else is said, and one of two tones.
class Template {
public:
    explicit Template(const std::filesystem::path& file);

    bool takes(const std::string& name) const { return choices.contains(name); }
    // Adds default values, and refuses missing or unknown ones and choices that don't exist.
    void complete(Values& values) const;
    // The drawing for complete values. Where it shows "#motif" there is the symbol or the drawing of that name;
    // "ems" tells how wide the caption is. Where it takes a table of cities, there are roads between them.
    // <picture template="person" w="360" h="500" who="elder"/> is what another template draws.
    std::string drawn(Values values) const;

private:
    std::string withPictures(std::string svg) const;

    std::filesystem::path motifs, tables;
    std::string drawing;
    std::map<std::string, std::vector<std::string>> choices;  // the first is the usual one
};
