#pragma once
#include <pugixml.hpp>

#include <filesystem>
#include <functional>
#include <memory>

#include "rules.h"

// Turns a layout as designers write it into the widgets that the client reads, in one language:
//     <dialog title="設定" width="620">          a piece: dialog.xml in `pieces` beside the layout, or in the shared
//     one
//         <Label text="音樂" width.ja_jp="90"/>  a widget; its width in Japanese only
//     </dialog>
class Expansion {
public:
    using Exists = std::function<bool(const std::string& file)>;
    Expansion(std::filesystem::path pieces, std::string language, Exists exists)
        : pieces(std::move(pieces)), language(std::move(language)), exists(std::move(exists)) {}

    // The result as XML. What is wrong is an error that names file and line.
    std::string of(const std::filesystem::path& layout);

private:
    struct Source;
    struct Scope;

    const Source& read(const std::filesystem::path& file);
    Attributes attributesOf(const pugi::xml_node& element, const Scope& scope) const;
    void put(const pugi::xml_node& element, const Scope& scope, pugi::xml_node into, const Attributes& more = {});
    void putWidget(const pugi::xml_node& element, const Scope& scope, pugi::xml_node into, const Attributes& given);
    void putPiece(const pugi::xml_node& element, const Scope& scope, pugi::xml_node into, Attributes given);

    std::filesystem::path pieces, ownPieces;
    std::string language;
    Exists exists;
    std::map<std::filesystem::path, std::shared_ptr<const Source>> sources;
};
