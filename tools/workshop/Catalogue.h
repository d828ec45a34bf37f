#pragma once
#include <filesystem>
#include <map>
#include <string>

// The translations of one language by their source text, as a gettext catalogue (.po) holds them.
using Catalogue = std::map<std::string, std::string>;

// A broken entry or a second one for the same text is an error that names file and line.
Catalogue readCatalogue(const std::filesystem::path& file);
