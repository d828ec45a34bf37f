#include "Template.h"

#include <algorithm>
#include <pugixml.hpp>
#include <stdexcept>

#include "Entry.h"
#include "core/strings.h"
#include "roads.h"
#include "tools/workshop/Job.h"
#include "tools/workshop/csv.h"

namespace {
// A drawing has a name in small letters; anything else is a symbol or a character.
std::string motifDrawing(const std::filesystem::path& folder, const std::string& motif) {
    if (motif.size() > 1 && std::islower(static_cast<unsigned char>(motif[0])))
        return textOf(folder / (motif + ".svg"));
    return filledXml("<text class='sign' x='32' y='32' dy='.36em' font-size='56'>{motif}</text>", {{"motif", motif}});
}

// How many Chinese characters are as wide; Latin letters are half as wide, and a third as long in UTF-8.
double widthOf(const std::string& caption) { return std::max(1.0, (caption.size() + utf8len(caption)) / 4.0); }
}  // namespace

Template::Template(const std::filesystem::path& file)
    : motifs(file.parent_path().parent_path() / "motifs"),
      tables(motifs.parent_path().parent_path() / "tables"),
      drawing(textOf(file)) {
    const auto end = drawing.find("-->");
    if (!drawing.starts_with("<!--") || end == std::string::npos)
        throw std::runtime_error(file.string() + ":1: doesn't tell what it takes");
    for (const auto& word : wordsOf(drawing.substr(4, end - 4))) {
        const auto equals = word.find('=');
        choices[word.substr(0, equals)] =
            equals == std::string::npos ? std::vector<std::string>() : split(word.substr(equals + 1), "|");
    }
    drawing.erase(0, end + 3);
}

void Template::complete(Values& values) const {
    for (const auto& [name, value] : values)
        if (!takes(name)) throw std::runtime_error("it takes no " + name);
    for (const auto& [name, choice] : choices) {
        if (choice.empty() && !values.contains(name)) throw std::runtime_error("needs " + name);
        if (!choice.empty()) values.emplace(name, choice.front());
        if (choice.size() > 1 && std::ranges::find(choice, values[name]) == choice.end())
            throw std::runtime_error("no " + name + " " + values[name]);
    }
}

std::string Template::drawn(Values values) const {
    std::string motif;
    if (takes("motif")) motif = "<defs><g id='motif'>" + motifDrawing(motifs, values.at("motif")) + "</g></defs>";
    if (takes("caption")) values["ems"] = std::to_string(widthOf(values.at("caption")));
    const auto whole = motif + withPictures(filledXml(drawing, values));
    return takes("cities") ? withRoads(whole, readCsv(tables / (values.at("cities") + ".csv"))) : whole;
}

std::string Template::withPictures(std::string svg) const {
    for (size_t at = 0; (at = svg.find("<picture ", at)) != std::string::npos;) {
        const auto length = svg.find("/>", at) + 2 - at;
        pugi::xml_document picture;
        picture.load_string(svg.substr(at, length).c_str());
        Values values;
        for (const auto& attribute : picture.first_child().attributes()) values[attribute.name()] = attribute.value();
        const Template other(motifs.parent_path() / "templates" / (values["template"] + ".svg"));
        auto size = Values{{"w", values["w"]}, {"h", values["h"]}};
        for (const auto* name : {"template", "w", "h"}) values.erase(name);
        other.complete(values);
        values.merge(size);
        svg.replace(at, length, "<g>" + other.drawn(values) + "</g>");
    }
    return svg;
}
