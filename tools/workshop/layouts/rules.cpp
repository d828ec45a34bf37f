#include "rules.h"

#include <algorithm>
#include <set>
#include <stdexcept>

#include "core/digest.h"
#include "core/palette.h"

namespace {
using Names = std::set<std::string>;

const Names shared = {"name",  "anchor",  "x",       "y",   "width", "height",  "scale", "rotation",
                      "color", "opacity", "visible", "tag", "touch", "swallow", "order"};
const Names look = {"font", "ink", "outline", "shadow", "face"};
const Names area = {"background", "clips"};
const Names scroll = {"background", "clips", "direction", "bounce"};

Names with(Names names, const Names& more) {
    names.insert(more.begin(), more.end());
    return names;
}

const std::map<std::string, Names> kinds = {
    {"Node", {}},
    {"Panel", area},
    {"Image", {"picture", "slices"}},
    {"Button", with(look, {"text", "picture", "pressed", "disabled", "slices", "key"})},
    {"Label", with(look, {"text", "align", "down", "fit"})},
    {"TextField", {"placeholder", "font", "ink", "align", "secret", "length"}},
    {"ScrollView", scroll},
    {"ListView", with(scroll, {"gap"})},
    {"LoadingBar", {"picture", "slices", "percent"}},
    {"Slider", {"picture", "slices", "knob"}},
    {"CheckBox", {"picture", "tick"}},
    {"DigitLabel", {"picture", "text"}},
    {"Armature", {"file", "animation", "movement"}},
};

const std::string number = "0123456789.-", numbers = number + " ", length = numbers + "+%", color = "#0123456789abcdef";

// What the value of an attribute is made of; others take any text.
const std::map<std::string, std::string> characters = {
    {"x", length},      {"y", length},       {"width", length},  {"height", length},   {"anchor", numbers},
    {"scale", numbers}, {"slices", numbers}, {"font", number},   {"rotation", number}, {"opacity", number},
    {"tag", number},    {"order", number},   {"gap", number},    {"percent", number},  {"fit", number},
    {"color", color},   {"ink", color},      {"outline", color}, {"shadow", color},    {"background", color},
};

const Names flag = {"true", "false"};
const std::map<std::string, Names> words = {
    {"visible", flag},
    {"touch", flag},
    {"swallow", flag},
    {"clips", flag},
    {"bounce", flag},
    {"secret", flag},
    {"face", {"title"}},
    {"align", {"left", "middle", "right"}},
    {"down", {"top", "middle", "bottom"}},
    {"direction", {"vertical", "horizontal", "both"}},
};

bool readable(const std::string& name, const std::string& value) {
    if (const auto choice = words.find(name); choice != words.end()) return choice->second.contains(value);
    const auto made = characters.find(name);
    if (made == characters.end()) return true;
    const bool whole = made->second != color || (value[0] == '#' && (value.size() == 7 || value.size() == 9));
    return whole && value.find_first_not_of(made->second) == std::string::npos;
}
}  // namespace

bool isWidget(const std::string& kind) { return kinds.contains(kind); }

void checkWidget(const std::string& kind, const Attributes& attributes) {
    for (const auto& [name, value] : attributes) {
        if (!shared.contains(name) && !kinds.at(kind).contains(name))
            throw std::runtime_error("a " + kind + " has no " + name);
        if (!readable(name, value)) throw std::runtime_error("can't read " + name + "=\"" + value + "\"");
    }
}

bool isCaption(const std::string& attribute) { return attribute == "text" || attribute == "placeholder"; }

bool isColor(const std::string& attribute) {
    const auto made = characters.find(attribute);
    return made != characters.end() && made->second == color;
}

std::string inHex(const std::string& value) {
    const auto* known = std::ranges::find(namedColors, value, &NamedColor::name);
    if (known == std::end(namedColors)) return value;
    const unsigned char parts[] = {known->color.r, known->color.g, known->color.b};
    return '#' + hex(parts, sizeof parts);
}

bool isFile(const std::string& attribute) {
    return Names{"picture", "pressed", "disabled", "knob", "tick", "file"}.contains(attribute);
}
