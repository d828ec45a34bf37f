#include "Template.h"

#include <algorithm>
#include <stdexcept>

#include "Entry.h"
#include "core/strings.h"
#include "tools/workshop/Job.h"

Template::Template(const std::filesystem::path& file)
    : drawing(textOf(file)),
      shared(textOf(file.parent_path() / "shared.svg")),
      digest(std::hash<std::string>()(drawing + shared)) {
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

std::string Template::svg(const Values& values) const {
    return "<svg xmlns='http://www.w3.org/2000/svg' width='" + values.at("w") + "' height='" + values.at("h") + "'>" +
           shared + filledXml(drawing, values) + "</svg>";
}

std::string Template::recipe(const Values& values) const {
    auto recipe = std::to_string(digest);
    for (const auto& [name, value] : values) recipe += '\n' + name + '=' + value;
    return recipe;
}
