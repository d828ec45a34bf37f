#include "Dress.h"

#include "../Job.h"

namespace {
std::string substituted(const std::string& text, const Dress& dress) {
    std::string result;
    for (size_t at = 0; at < text.size();) {
        const size_t dollar = std::min(text.find('$', at), text.size());
        result += text.substr(at, dollar - at);
        if (dollar == text.size()) break;
        at = dollar + 1;
        while (at < text.size() && std::isalnum(uint8_t(text[at]))) ++at;
        const auto name = text.substr(dollar + 1, at - dollar - 1);
        const auto value = dress.find(name);
        if (value == dress.end()) throw std::runtime_error("nothing stands for $" + name);
        result += value->second;
    }
    return result;
}

pugi::xml_document parsed(const std::string& text) {
    pugi::xml_document document;
    const auto result = document.load_string(text.c_str());
    if (!result) throw std::runtime_error(result.description());
    return document;
}
}  // namespace

Dressed readDressed(const std::filesystem::path& file, Dress dress) try {
    const auto text = textOf(file);
    const auto plain = parsed(text);
    for (const auto& usual : plain.document_element().attributes()) dress.emplace(usual.name(), usual.value());
    return {parsed(substituted(text, dress)), dress};
} catch (const std::exception& error) {
    throw std::runtime_error(file.filename().string() + ": " + error.what());
}
