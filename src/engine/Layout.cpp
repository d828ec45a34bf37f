#include "Layout.h"

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <unordered_map>

#include "Armature.h"
#include "Button.h"
#include "CheckBox.h"
#include "DigitLabel.h"
#include "Files.h"
#include "ListView.h"
#include "LoadingBar.h"
#include "Placement.h"
#include "Slider.h"
#include "TextField.h"
#include "fromChars.h"
#include "guard.h"

namespace {
using Element = pugi::xml_node;

std::vector<float> numbers(std::string_view text) {
    std::vector<float> all;
    for (size_t from = 0; from <= text.size();) {
        const auto end = std::min(text.find(' ', from), text.size());
        float number = 0;
        if (fromChars(text.data() + from, text.data() + end, number).ptr != text.data() + end || from == end)
            throw std::runtime_error("no number: \"" + std::string(text) + '"');
        all.push_back(number);
        from = end + 1;
    }
    return all;
}

Vec vec(const char* text, float second) {
    const auto parts = numbers(text);
    return {parts.at(0), parts.size() > 1 ? parts[1] : second};
}

// "#rrggbb" or "#rrggbbaa"
Color color(std::string_view text) {
    unsigned value = 0;
    const auto* end = text.data() + text.size();
    if ((text.size() != 7 && text.size() != 9) || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
        throw std::runtime_error("no colour: \"" + std::string(text) + '"');
    if (text.size() == 7) value = value << 8 | 255;
    return {uint8_t(value >> 24), uint8_t(value >> 16), uint8_t(value >> 8), uint8_t(value)};
}

Align align(std::string_view text) {
    if (text == "left" || text == "top") return Align::start;
    if (text == "right" || text == "bottom") return Align::end;
    return Align::middle;
}

ScrollView::Direction direction(std::string_view text) {
    if (text == "horizontal") return ScrollView::Direction::horizontal;
    return text == "both" ? ScrollView::Direction::both : ScrollView::Direction::vertical;
}

Slices slices(const char* text) {
    const auto all = numbers(text);
    if (all.size() < 4) return {all.at(0), all[0], all[0], all[0]};
    return {all[0], all[1], all[2], all[3]};
}

// Calls `use` with the text of an attribute if the element has it.
template <class Use>
void when(const Element& element, const char* name, Use use) {
    if (const auto attribute = element.attribute(name)) use(attribute.value());
}

void style(Label& label, const Element& element) {
    when(element, "face",
         [&](auto text) { label.setFace(text == std::string_view("title") ? Face::title : Face::text); });
    when(element, "font", [&](auto text) { label.setFontSize(numbers(text).at(0)); });
    when(element, "ink", [&](auto text) { label.setTextColor(color(text)); });
    when(element, "outline", [&](auto text) { label.setOutline(2, color(text)); });
    when(element, "shadow", [&](auto text) { label.setShadow({1, -2}, color(text)); });
}

void fill(Image& image, const Element& element) {
    when(element, "picture", [&](auto text) { image.setPicture(text); });
    when(element, "slices", [&](auto text) { image.setSlices(slices(text)); });
}

Ref<Node> label(const Element& element) {
    auto made = make<Label>(element.attribute("text").value());
    style(*made, element);
    when(element, "align", [&](auto text) { made->setAlign(align(text), align(element.attribute("down").value())); });
    made->setFit(element.attribute("fit").as_float());
    return made;
}

Ref<Node> button(const Element& element) {
    auto made = make<Button>();
    made->setPictures(element.attribute("picture").value(), element.attribute("pressed").value(),
                      element.attribute("disabled").value());
    fill(*made, element);
    style(made->captionLabel(), element);
    made->setCaption(element.attribute("text").value());
    made->setKey(element.attribute("key").value());
    return made;
}

template <class Kind>
Ref<Kind> area(const Element& element) {
    auto made = make<Kind>();
    when(element, "background", [&](auto text) { made->setBackground(color(text)); });
    when(element, "clips", [&](auto) { made->setClips(element.attribute("clips").as_bool()); });
    return made;
}

template <class Kind>
Ref<Kind> scroll(const Element& element) {
    auto made = area<Kind>(element);
    when(element, "direction", [&](auto text) { made->setDirection(direction(text)); });
    when(element, "bounce", [&](auto) { made->setBounce(element.attribute("bounce").as_bool()); });
    return made;
}

Ref<Node> list(const Element& element) {
    auto made = scroll<ListView>(element);
    made->setGap(element.attribute("gap").as_float());
    return made;
}

Ref<Node> textField(const Element& element) {
    auto made = make<TextField>();
    when(element, "placeholder", [&](auto text) { made->setPlaceholder(text); });
    when(element, "font", [&](auto text) { made->setFontSize(numbers(text).at(0)); });
    when(element, "ink", [&](auto text) { made->setTextColor(color(text)); });
    when(element, "align", [&](auto text) { made->setAlign(align(text)); });
    made->setSecret(element.attribute("secret").as_bool());
    made->setLength(element.attribute("length").as_int());
    return made;
}

Ref<Node> loadingBar(const Element& element) {
    auto made = make<LoadingBar>();
    fill(*made, element);
    made->setPercent(element.attribute("percent").as_float(100));
    return made;
}

Ref<Node> armature(const Element& element) {
    Armature::loadFile(element.attribute("file").value());
    auto made = make<Armature>(element.attribute("animation").value());
    made->play(element.attribute("movement").as_string("Animation1"));
    return made;
}

template <class Kind>
Ref<Node> picture(const Element& element) {
    auto made = make<Kind>();
    fill(*made, element);
    return made;
}

Ref<Node> slider(const Element& element) {
    auto made = make<Slider>(element.attribute("picture").value(), element.attribute("knob").value());
    fill(*made, element);
    return made;
}

Ref<Node> checkBox(const Element& element) {
    return make<CheckBox>(element.attribute("picture").value(), element.attribute("tick").value());
}

Ref<Node> digits(const Element& element) {
    return make<DigitLabel>(element.attribute("picture").value(), element.attribute("text").value());
}

const std::unordered_map<std::string_view, Ref<Node> (*)(const Element&)> kinds = {
    {"Node", [](const Element&) -> Ref<Node> { return make<Node>(); }},
    {"Panel", [](const Element& element) -> Ref<Node> { return area<Panel>(element); }},
    {"Image", picture<Image>},
    {"Button", button},
    {"Label", label},
    {"TextField", textField},
    {"ScrollView", [](const Element& element) -> Ref<Node> { return scroll<ScrollView>(element); }},
    {"ListView", list},
    {"LoadingBar", loadingBar},
    {"Slider", slider},
    {"CheckBox", checkBox},
    {"DigitLabel", digits},
    {"Armature", armature},
};

// Absolute places and sizes are set at once; the relative ones whenever the tree is laid out.
void place(Node& node, const Element& element) {
    const auto read = [&](const char* name) { return Measure::parse(element.attribute(name).value()); };
    Placement placement{read("x"), read("y"), read("width"), read("height")};
    if (element.attribute("width") || element.attribute("height"))
        node.setSize({placement.width.units, placement.height.units});
    node.setPosition({placement.x.units, placement.y.units});
    placement.moves = placement.x.share != 0 || placement.y.share != 0;
    placement.stretches = placement.width.share != 0 || placement.height.share != 0;
    if (placement.moves || placement.stretches) node.setPlacement(std::make_shared<Placement>(placement));
}

Ref<Node> build(const Element& element) {
    const auto kind = kinds.find(element.name());
    if (kind == kinds.end()) throw std::runtime_error(std::string("no widget kind ") + element.name());
    auto node = kind->second(element);
    node->setName(element.attribute("name").value());
    when(element, "anchor", [&](auto text) { node->setAnchor(vec(text, 0)); });
    place(*node, element);
    when(element, "scale", [&](auto text) { node->setScale(vec(text, numbers(text).at(0))); });
    when(element, "rotation", [&](auto text) { node->setRotation(numbers(text).at(0)); });
    when(element, "color", [&](auto text) { node->setColor(color(text)); });
    node->setOpacity(element.attribute("opacity").as_int(255));
    node->setVisible(element.attribute("visible").as_bool(true));
    node->tag = element.attribute("tag").as_int();
    if (auto* widget = dynamic_cast<Widget*>(node.get())) {
        widget->setTouchable(element.attribute("touch").as_bool(widget->touchable()));
        widget->setSwallows(element.attribute("swallow").as_bool(true));
    }
    for (const auto& child : element.children()) node->add(build(child), child.attribute("order").as_int());
    return node;
}

Ref<Node> read(const std::string& path) {
    const auto text = Files::readFrom(path).value_or("");
    pugi::xml_document document;
    if (const auto result = document.load_buffer(text.data(), text.size()); !result)
        throw std::runtime_error(result.description());
    auto tree = build(document.document_element());
    tree->layOut();
    return tree;
}

std::unordered_map<std::string, Ref<Node>> built;
}  // namespace

// A patched file may have been damaged since: then the one that it replaced is loaded.
Ref<Node> Layout::load(const std::string& file) {
    auto& tree = built[file];
    std::string fault = "no layout " + file;
    for (const auto& path : tree ? std::vector<std::string>() : Files::findAll(file)) try {
            tree = read(path);
            break;
        } catch (const std::exception& error) {
            fault = "broken layout " + path + ": " + error.what();
            logLine(fault);
        }
    if (!tree) throw std::runtime_error(fault);
    return tree->clone();
}

void Layout::purge() { built.clear(); }
