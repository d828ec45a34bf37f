#include "names.h"

#include "engine/Files.h"
#include "tables/Connection.h"

namespace practice {
std::string randomName(Dice& dice) {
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
    std::string name;
    for (const auto& names : parts) name += names[size_t(dice.roll(int(names.size())))];
    return name;
}
}  // namespace practice
