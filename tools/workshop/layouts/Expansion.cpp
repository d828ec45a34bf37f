#include "Expansion.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include <utility>

#include "../Job.h"
#include "../Texts.h"
#include "../XmlText.h"

namespace fs = std::filesystem;
using Element = pugi::xml_node;

namespace {
// An error that already names its place.
struct Misprint : std::runtime_error {
    using runtime_error::runtime_error;
};

// A piece was given what it can't use: the error is reported where it was used.
struct Misuse : std::runtime_error {
    using runtime_error::runtime_error;
};

std::string place(const fs::path& file, const std::string& text, ptrdiff_t offset) {
    const auto line = std::count(text.begin(), text.begin() + std::max<ptrdiff_t>(offset, 0), '\n') + 1;
    return file.string() + ":" + std::to_string(line);
}

// Puts the values of a piece's parameters where their names stand in braces.
std::string filled(std::string text, const Attributes& parameters) {
    for (size_t open = 0; (open = text.find('{', open)) != text.npos;) {
        const auto close = text.find('}', open);
        const auto value = parameters.find(text.substr(open + 1, close - open - 1));
        if (value == parameters.end()) throw std::runtime_error("nothing is called " + text.substr(open));
        text.replace(open, close - open + 1, value->second);
        open += value->second.size();
    }
    return text;
}
}  // namespace

struct Expansion::Source {
    fs::path file;
    std::string text;
    pugi::xml_document document;

    explicit Source(const fs::path& file) : file(file), text(textOf(file)) {
        if (const auto result = document.load_buffer(text.data(), text.size()); !result)
            throw Misprint(place(file, text, result.offset) + ": " + result.description());
    }
};

// Where an element stands: in which file, and for a piece with which parameters and what its user puts into it.
struct Expansion::Scope {
    const Source& source;
    Attributes parameters;
    Element user;
    const Scope* outer = nullptr;
};

std::string Expansion::of(const fs::path& layout) {
    ownPieces = layout.parent_path() / "pieces";
    const auto& source = read(layout);
    pugi::xml_document widgets;
    put(source.document.document_element(), {source, {}, {}}, widgets);
    XmlText xml;
    widgets.save(xml, " ");
    return xml.text;
}

const Expansion::Source& Expansion::read(const fs::path& file) {
    auto& source = sources[file];
    if (!source) source = std::make_shared<Source>(file);
    return *source;
}

// An attribute for this language goes before the one for all.
Attributes Expansion::attributesOf(const Element& element, const Scope& scope) const {
    Attributes own, special;
    for (const auto& attribute : element.attributes()) {
        const std::string name = attribute.name();
        const auto dot = name.find('.');
        if (dot == name.npos) {
            own[name] = filled(attribute.value(), scope.parameters);
        } else if (const auto wanted = name.substr(dot + 1); wanted == language) {
            special[name.substr(0, dot)] = filled(attribute.value(), scope.parameters);
        } else if (std::find(std::begin(languages), std::end(languages), wanted) == std::end(languages)) {
            throw std::runtime_error("no language " + wanted);
        }
    }
    special.merge(own);
    return special;
}

void Expansion::put(const Element& element, const Scope& scope, Element into, const Attributes& more) try {
    auto attributes = more;
    attributes.merge(attributesOf(element, scope));
    const std::string kind = element.name();
    if (isWidget(kind)) return putWidget(element, scope, into, attributes);
    if (kind != "children") return putPiece(element, scope, into, attributes);
    for (const auto& child : scope.user.children()) put(child, *scope.outer, into);
} catch (const Misprint&) {
    throw;
} catch (const std::exception& error) {
    const auto here = place(scope.source.file, scope.source.text, element.offset_debug());
    if (!scope.outer) throw Misprint(here + ": " + error.what());
    if (dynamic_cast<const Misuse*>(&error)) throw;
    throw Misuse(std::string(error.what()) + ", at " + here);
}

void Expansion::putWidget(const Element& element, const Scope& scope, Element into, const Attributes& given) {
    auto widget = into.append_child(element.name());
    auto attributes = given;
    std::erase_if(attributes, [](const auto& attribute) { return attribute.second.empty(); });
    for (auto& [name, value] : attributes)
        if (isColor(name)) value = inHex(value);
    checkWidget(element.name(), attributes);
    for (const auto& [name, value] : attributes) {
        if (isFile(name) && !exists(value)) throw std::runtime_error("nothing makes " + value);
        widget.append_attribute(name.c_str()) = (isCaption(name) ? translate(language, value) : value).c_str();
    }
    for (const auto& child : element.children()) put(child, scope, widget);

    std::set<std::string> names;
    for (const auto& child : widget.children())
        if (const std::string name = child.attribute("name").value(); !name.empty() && !names.insert(name).second)
            throw std::runtime_error("two widgets called " + name + " on this one");
}

// What the piece has no parameter for is meant for its first widget, such as the place of a button.
void Expansion::putPiece(const Element& element, const Scope& scope, Element into, Attributes given) {
    const auto name = element.name() + std::string(".xml");
    const auto file = fs::exists(ownPieces / name) ? ownPieces / name : pieces / name;
    if (!fs::exists(file)) throw std::runtime_error("neither a widget nor a piece: " + std::string(element.name()));
    const auto& source = read(file);
    const auto piece = source.document.document_element();
    if (element.first_child() && !piece.select_node(".//children"))
        throw std::runtime_error("nothing can be put into a " + std::string(element.name()));
    Scope inside{source, {}, element, &scope};
    for (const auto& parameter : piece.attributes()) {
        const auto value = given.extract(parameter.name());
        inside.parameters[parameter.name()] = value ? value.mapped() : parameter.value();
    }
    for (const auto& child : piece.children()) put(child, inside, into, std::exchange(given, {}));
}
