#pragma once
#include "core/modules.h"
#include "tables/Tables.h"

// All that designers set: read anew at the start of every loading sequence, fixed until the next.
// A lookup gives nullptr if there is no such row. For a table with several keys the first ones alone give the rows
// under them, which can be looked through: `for (const auto& [fate, row] : *data.cfg_general_fate.find(gid))`.
class ConfigData {
public:
    ConfigData();
    ~ConfigData();

    Tables data;
    bool initGm = false;  // whether the server's own tables have come since the loading began

    bool initDataLocal();                    // from the package's database; false if that can't be read
    void initWithData(const Json& reply);    // from the server, in the desktop build
    void initWithGMData(const Json& reply);  // the tables that the server sends take the place of those read before

    // What the server sent beside the tables, as it came; nullptr if it sent none: "gm_weekend_game".
    const Json* sent(const std::string& name) const;

    const CfgCombo& getComboById(int id) const;  // an empty one if there is none
    // Takes every way to write a code: "zh-TW", "en_US".
    const CfgLang* getLanguageByLang(std::string code) const;

private:
    void add(const Json& reply);

    std::map<std::string, Json> lists;
};
extern template ConfigData& the();
