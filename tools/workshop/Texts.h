#pragma once
#include <filesystem>
#include <iosfwd>
#include <set>
#include <string>

// The languages of the package. Sources are written in the first one.
inline const std::string languages[] = {"zh_tw", "zh_cn", "ja_jp", "ko_kr"};

// Reads the catalogues in assets/texts; comes before the first translation.
void readCatalogues(const std::filesystem::path& assets);

// A text of the sources in another language; what nobody has translated yet stays as it is, and is noted.
std::string translate(const std::string& language, const std::string& source);

// The letters of all texts that were translated so far, and of what is printed anywhere.
using Letters = std::set<char32_t>;
const Letters& lettersSoFar();

// The texts without a translation so far, as empty entries of the catalogues.
void listUntranslated(std::ostream& to);

// Unused translations: neither the sources nor the practice server have their texts.
std::set<std::string> idleTranslations(const std::filesystem::path& assets);
