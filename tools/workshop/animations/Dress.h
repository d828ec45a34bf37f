#pragma once
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <string>

// What stands for each "$name" in a source.
using Dress = std::map<std::string, std::string>;

struct Dressed {
    pugi::xml_document text;
    Dress dress;

    pugi::xml_node root() const { return text.document_element(); }
};

// The root's own attributes say what a source wears when nobody dresses it otherwise.
Dressed readDressed(const std::filesystem::path& file, Dress dress);
