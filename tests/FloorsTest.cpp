#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace fs = std::filesystem;

namespace {
const fs::path project = fs::path(__FILE__).parent_path().parent_path();

// How high each folder of the sources stands, by the order of the README's tables. All subjects share a floor.
std::map<std::string, int> floorsInReadme() {
    const std::regex row(R"(\| (.*?) \|.*)"), folder(R"(`(?:src/)?(\w+)[^`]*`)");
    std::map<std::string, int> floors;
    int floor = 0, ofSubjects = 0;
    bool inGame = false, subjects = false;
    std::ifstream readme(project / "README.md");
    for (std::string line; std::getline(readme, line);) {
        inGame |= line.starts_with("In `src/game`");
        std::smatch cells;
        if (!std::regex_match(line, cells, row)) continue;
        const std::string names = cells[1];
        if (!inGame && !names.starts_with("`src/")) continue;
        ++floor;
        if (names == "the subjects below") ofSubjects = floor;
        subjects |= names == "subject";
        for (std::sregex_iterator name(names.begin(), names.end(), folder), end; name != end; ++name)
            floors[(*name)[1]] = subjects ? ofSubjects : floor;
    }
    return floors;
}

// "game/store/Bag.h" lies in "store", "engine/Node.h" in "engine"; "game/start.h" stands for itself.
std::string folderOf(const std::string& path) {
    return std::regex_replace(path, std::regex(R"((?:game/)?(\w+).*)"), "$1");
}

std::vector<std::string> includesOf(const fs::path& source) {
    const std::regex include(R"re(#include "(\w+/.+)")re");
    std::vector<std::string> paths;
    std::ifstream text(source);
    for (std::string line; std::getline(text, line);)
        if (std::smatch found; std::regex_match(line, found, include))
            if (!fs::exists(source.parent_path() / found[1].str())) paths.push_back(found[1]);
    return paths;
}
}  // namespace

TEST(Floors, KnowOnlyThoseBelow) {
    const auto floors = floorsInReadme();
    int includes = 0;
    for (const auto* part : {"engine", "core", "tables", "game"})
        for (const auto& file : fs::recursive_directory_iterator(project / "src" / part)) {
            if (file.path().extension() != ".h" && file.path().extension() != ".cpp") continue;
            const auto path = fs::relative(file, project / "src").string();
            const auto own = floors.find(folderOf(path));
            ASSERT_TRUE(own != floors.end()) << "the README names no floor for " << path;
            for (const auto& included : includesOf(file)) {
                const auto other = floors.find(folderOf(included));
                EXPECT_TRUE(other != floors.end() && other->second <= own->second) << path << " includes " << included;
                ++includes;
            }
        }
    EXPECT_GT(includes, 1000);
}
