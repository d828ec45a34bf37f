#include <opencc/SimpleConverter.hpp>

#include <unordered_map>

#include "Catalogue.h"
#include "Texts.h"
#include "sections.h"

namespace {
std::unordered_map<std::string, Catalogue> catalogues;

std::string simplified(const std::string& text) {
    static const opencc::SimpleConverter converter("tw2sp.json");
    return converter.Convert(text);
}
}  // namespace

void readCatalogues(const std::filesystem::path& assets) {
    for (const auto& language : languages) catalogues[language] = readCatalogue(assets / "texts" / (language + ".po"));
}

std::string translate(const std::string& language, const std::string& source) {
    const auto& catalogue = catalogues.at(language);
    if (const auto found = catalogue.find(source); found != catalogue.end()) return found->second;
    return language == "zh_cn" ? simplified(source) : source;
}

Jobs texts(const std::filesystem::path&) { return {}; }
