#pragma once
#include <filesystem>
#include <vector>

#include "formula.h"

// An SVG drawing with formulas in it. Its first line tells what it takes: "<!-- caption ink=#333 tone=lacquer|pine -->"
// takes a caption, an ink that is #333 if nothing else is said, and one of two tones.
class Template {
public:
    explicit Template(const std::filesystem::path& file);

    // Adds what is usual and refuses what is missing, unknown or not to choose from.
    void complete(Values& values) const;
    bool takes(const std::string& name) const { return choices.contains(name); }

    // The drawing for complete values, and the text that changes whenever it does.
    std::string svg(const Values& values) const;
    std::string recipe(const Values& values) const;

private:
    std::string drawing, shared;  // what all templates use comes from the file shared.svg beside this one
    size_t digest;
    std::map<std::string, std::vector<std::string>> choices;  // the first is the usual one
};
