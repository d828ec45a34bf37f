#pragma once
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <string>

// The value for each "$name" in a source.
using Dress = std::map<std::string, std::string>;

struct Dressed {
    pugi::xml_document text;
    Dress dress;

    pugi::xml_node root() const { return text.document_element(); }
};

// The attributes of the source's root are the default values.
Dressed readDressed(const std::filesystem::path& file, Dress dress);
