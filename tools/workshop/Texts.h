#pragma once
#include <filesystem>
#include <string>

// The languages of the package. Sources are written in the first one.
inline const std::string languages[] = {"zh_tw", "zh_cn", "ja_jp", "ko_kr"};

// Reads the catalogues in assets/texts; comes before the first translation.
void readCatalogues(const std::filesystem::path& assets);

// A text of the sources in another language; what nobody has translated yet stays as it is.
std::string translate(const std::string& language, const std::string& source);
