#include "changes.h"

#include <nlohmann/json.hpp>

Json changes(const Json& before, const Json& after) {
    if (before == after) return Json::array();
    const auto plain = [](const Json& json) { return nlohmann::json::parse(json.dump()); };
    return Json::parse(nlohmann::json::diff(plain(before), plain(after)).dump());
}
