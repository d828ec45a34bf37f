#pragma once
#include <memory>

#include "core/records.h"

struct sqlite3;

// An open file of tables, encrypted with the build's key. The file is made if there is none.
class Connection {
public:
    explicit Connection(const std::string& path);

    // Values are bound to the question marks in the SQL, never written into its text:
    //     query("select * from cfg_guide where id = ? order by step", {guide});
    Json query(const std::string& sql, const std::vector<Json>& values = {}) const;

private:
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> file;
};
