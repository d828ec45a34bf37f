#include "Sheet.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <sstream>

namespace {
constexpr float gap = 2;  // smoothing reads across the edge

using Drawings = std::map<std::string, Drawing>;

Drawings drawn(const std::vector<Rig>& rigs) {
    Drawings all;
    for (const auto& rig : rigs)
        for (const auto& bone : rig.bones)
            if (!bone.drawing.empty()) all.emplace(bone.drawing, rig.drawings.at(bone.drawing));
    return all;
}

// About as wide as high.
float widthFor(const Drawings& drawings) {
    float area = 0, widest = 0;
    for (const auto& [name, drawing] : drawings) {
        const float width = drawing.box.width * drawing.sharpness + gap;
        area += width * (drawing.box.height * drawing.sharpness + gap);
        widest = std::max(widest, width);
    }
    return std::ceil(std::max(widest, std::sqrt(area) * 1.1f));
}
}  // namespace

Sheet::Sheet(const std::string& picture, const std::vector<Rig>& rigs) : picture(picture) {
    const auto drawings = drawn(rigs);
    std::vector<std::pair<std::string, Drawing>> byHeight(drawings.begin(), drawings.end());
    std::stable_sort(byHeight.begin(), byHeight.end(), [](const auto& a, const auto& b) {
        return a.second.box.height * a.second.sharpness > b.second.box.height * b.second.sharpness;
    });

    size.width = widthFor(drawings);
    std::ostringstream parts;
    float x = 0, y = 0;
    for (const auto& [name, drawing] : byHeight) {
        const auto& box = drawing.box;
        const Size cell{box.width * drawing.sharpness, box.height * drawing.sharpness};
        if (x + cell.width + gap > size.width) x = 0, y = size.height;
        places[name] = {x, y, cell.width, cell.height};
        size.height = std::max(size.height, std::ceil(y + cell.height + gap));
        parts << "<svg x='" << x << "' y='" << y << "' width='" << cell.width << "' height='" << cell.height
              << "' viewBox='" << box.x << ' ' << box.y << ' ' << box.width << ' ' << box.height << "'>" << drawing.svg
              << "</svg>";
        x = std::ceil(x + cell.width + gap);
    }

    std::set<std::string> defs;
    for (const auto& rig : rigs) defs.insert(rig.defs);
    std::ostringstream whole;
    whole << "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink' width='" << size.width
          << "' height='" << size.height << "'><defs>";
    for (const auto& some : defs) whole << some;
    whole << "</defs>" << parts.str() << "</svg>";
    svg = whole.str();
}
