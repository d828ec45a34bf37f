#include "names.h"

#include <algorithm>

#include "engine/Files.h"
#include "practice/languages.h"
#include "tables/Connection.h"

namespace practice {
namespace {
constexpr std::string_view single[] = {"子敬", "大虞", "西涼", "南越", "北燕", "東萊"};

const std::vector<std::vector<std::string>>& nameParts() {
    static const auto parts = [] {
        std::vector<std::vector<std::string>> read;
        const Connection file(Files::shipped() + "res/db/k47.db");
        for (const auto* part : {"first", "middle", "last"}) {
            auto& names = read.emplace_back();
            for (const auto& row : file.query("select name from cfg_autoname_" + std::string(part) + "_tw"))
                names.push_back(row["name"]);
        }
        return read;
    }();
    return parts;
}

void readEach(Json& told, const std::string& language) {
    if (told.is_string()) told = readName(told.text(), language);
    if (!told.is_structured()) return;
    for (auto& part : told) readEach(part, language);
}
}  // namespace

std::string randomName(Dice& dice) {
    std::string name;
    for (const auto& names : nameParts()) name += dice.any(names);
    return name;
}

std::string readName(const std::string& name, const std::string& language) {
    if (std::ranges::find(single, name) != std::end(single)) return translated(name, language);
    std::string read;
    std::string_view rest = name;
    for (const auto& names : nameParts()) {
        const auto part = std::ranges::find_if(names, [&](const auto& each) { return rest.starts_with(each); });
        if (part == names.end()) return name;
        read += translated(*part, language);
        rest.remove_prefix(part->size());
    }
    return rest.empty() ? read : name;
}

void readNames(Json& told, const std::string& language) {
    if (language != "zh_tw") readEach(told, language);  // in which they are written
}
}  // namespace practice
