#pragma once
#include <pugixml.hpp>
#include <string>

// A tree is saved or printed into it.
struct XmlText : pugi::xml_writer {
    std::string text;
    void write(const void* more, size_t size) override { text.append(static_cast<const char*>(more), size); }
};
