#include "Shared.h"

#include <algorithm>
#include <regex>
#include <sstream>
#include <stdexcept>

#include "tools/workshop/Job.h"
#include "tools/workshop/XmlText.h"

namespace {
constexpr auto letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

std::string wordAt(const std::string& text, size_t at) {
    return text.substr(at, std::min(text.find_first_not_of(letters, at), text.size()) - at);
}
}  // namespace

Shared::Shared(const std::filesystem::path& file) {
    const auto text = "<all>" + textOf(file) + "</all>";
    pugi::xml_document document;
    if (const auto result = document.load_buffer(text.data(), text.size()); !result)
        throw std::runtime_error(file.string() + ": " + result.description());

    static const std::regex rule("([^{}]+)\\{[^}]*\\}"), className("\\.[A-Za-z][\\w-]*");
    for (const auto& group : document.first_child()) {
        if (group.name() == std::string("style")) {
            const std::string rules = group.text().get();
            for (std::sregex_iterator found(rules.begin(), rules.end(), rule), end; found != end; ++found) {
                const auto selector = found->str(1);
                styles.push_back({{std::sregex_token_iterator(selector.begin(), selector.end(), className), {}},
                                  found->str(),
                                  namesIn(found->str())});
            }
            continue;
        }
        for (const auto& one : group.children()) {
            pugi::xml_document alone;
            auto around = alone.append_child("defs");
            for (const auto& attribute : group.attributes()) around.append_copy(attribute);
            around.append_copy(one);
            XmlText xml;
            alone.save(xml, "", pugi::format_raw | pugi::format_no_declaration);
            definitions.push_back({{"#" + std::string(one.attribute("id").value())}, xml.text, namesIn(xml.text)});
        }
    }
    for (const auto* parts : {&styles, &definitions})
        for (const auto& part : *parts) offered.insert(part.answersTo.begin(), part.answersTo.end());
}

Shared::Names Shared::namesIn(const std::string& text) {
    Names names;
    for (size_t at = 0; (at = text.find('#', at)) != text.npos;) names.insert("#" + wordAt(text, ++at));
    for (size_t at = 0; (at = text.find("class=", at)) != text.npos;) {
        at += 7;
        std::istringstream classes(text.substr(at, text.find(text[at - 1], at) - at));
        for (std::string name; classes >> name;) names.insert("." + name);
    }
    return names;
}

std::string Shared::usedBy(const std::string& drawing) {
    auto names = namesIn(drawing);
    std::erase_if(names, [this](const std::string& name) { return !offered.contains(name); });
    auto& parts = known[names];
    if (parts.empty()) parts = partsFor(std::move(names));
    return parts;
}

std::string Shared::partsFor(Names names) const {
    std::set<const Part*> used;
    for (bool more = true; more;) {
        more = false;
        for (const auto* parts : {&styles, &definitions})
            for (const auto& part : *parts)
                if (std::ranges::includes(names, part.answersTo) && used.insert(&part).second) {
                    names.insert(part.names.begin(), part.names.end());
                    more = true;
                }
    }
    const auto textOfUsed = [&](const std::vector<Part>& parts) {
        std::string text;
        for (const auto& part : parts)
            if (used.contains(&part)) text += part.text;
        return text;
    };
    return "<style>" + textOfUsed(styles) + "</style>" + textOfUsed(definitions);
}
