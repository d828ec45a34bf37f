#include "listGains.h"

#include "game/scene/SceneMain.h"

// Many stand two by two.
void listGains(const std::string& title, const std::vector<RteList>& lines, Act read) {
    constexpr size_t single = 4;
    const size_t across = lines.size() > single ? 2 : 1;
    RteList text;
    for (size_t i = 0; i < lines.size(); ++i) {
        if (i) text.push_back({i % across ? "    " : "\n", 24});
        for (const auto& run : lines[i]) text.push_back({run.text, 24, run.color});
    }
    the<SceneMain>().showQuestion({.title = title, .rich = text, .yes = std::move(read), .onlyYes = true});
}
