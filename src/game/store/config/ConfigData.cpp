#include "ConfigData.h"

#include <algorithm>

#include "Database.h"
#include "core/modules.h"
#include "core/text.h"
#include "engine/guard.h"

template ConfigData& the();

ConfigData::ConfigData() = default;
ConfigData::~ConfigData() = default;

bool ConfigData::initDataLocal() {
    return guarded([this] {
        auto& database = the<Database>();
        database.connect("res/db/k47.db");
        const auto tables = database.tables();
        database.disconnect();
        initWithData(tables);
    });
}

void ConfigData::initWithData(const Json& reply) {
    data = {};
    lists.clear();
    add(reply);
}

void ConfigData::initWithGMData(const Json& reply) {
    initGm = true;
    add(reply);
}

// Players read the tables in their language; other lists stay as the server wrote them.
void ConfigData::add(const Json& reply) {
    static const auto& known = fieldNames<Tables>();
    auto tables = Json::object();
    for (const auto& [name, rows] : reply.items()) {
        if (std::find(known.begin(), known.end(), name) == known.end()) {
            lists[name] = rows;
            continue;
        }
        for (auto& row : tables[name] = rows)
            for (auto& cell : row)
                if (cell.is_string()) cell = TEXT(cell.text());
    }
    merge(data, tables);
}

const Json* ConfigData::sent(const std::string& name) const {
    const auto found = lists.find(name);
    return found == lists.end() ? nullptr : &found->second;
}

const CfgCombo& ConfigData::getComboById(int id) const {
    static const CfgCombo none;
    const auto* combo = data.cfg_combo.find(id);
    return combo ? *combo : none;
}

const CfgLang* ConfigData::getLanguageByLang(std::string code) const {
    for (auto& letter : code) letter = letter == '-' ? '_' : char(std::tolower(letter));
    if (!contains(code, "zh")) code = code.substr(0, code.find('_'));
    return data.cfg_lang.find(code);
}
