#include "consorts.h"

#include "core/text.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/countries.h"
#include "game/store/rewards.h"

std::string consortTitle(const std::string& uname) { return TEXT("{1}夫人", countries::shortName(uname)); }

namespace {
enum Value { called, full, first, second };  // her short name, her whole one, and what she brings

std::vector<Value> valuesOf(int event) {
    switch (event) {
        case 1:
            return {called};
        case 2:
        case 3:
        case 4:
            return {called, first};
        case 5:
            return {called, first, second, called};
        case 6:
            return {called, first, second};
        case 7:
            return {called, first, called};
        case 8:
        case 10:
            return {full, called};
        case 9:
            return {called, called};
        default:
            return {};
    }
}
}  // namespace

std::string consortEvent(const std::string& uname, int event) {
    const auto* row = the<ConfigData>().data.cfg_concubine.find(event);
    const auto order = valuesOf(event);
    if (!row || order.empty()) return "";
    std::vector<std::string> gifts;
    for (const auto& [itemid, amount] : row->award)
        if (amount) gifts.push_back(std::to_string(amount) + itemName(itemid));
    gifts.resize(2);
    std::vector<std::string> values;
    for (const auto value : order)
        values.push_back(value == called ? countries::shortName(uname)
                         : value == full ? uname
                                         : gifts[size_t(value - first)]);
    return fill(row->des, values);
}
