#pragma once
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// The styles, colours, gradients and brush marks that drawings may use. Each takes only those it names, itself or
// through another, so that a change redraws no other picture.
class Shared {
public:
    explicit Shared(const std::filesystem::path& file);
    std::string usedBy(const std::string& drawing);

private:
    using Names = std::set<std::string>;  // "#lacquer" for an id, ".lacquer" for a class
    struct Part {
        Names answersTo;  // it is used where all of these are named
        std::string text;
        Names names;
    };
    static Names namesIn(const std::string& text);
    std::string partsFor(Names names) const;

    std::vector<Part> styles, definitions;
    Names offered;
    std::map<Names, std::string> known;
};
