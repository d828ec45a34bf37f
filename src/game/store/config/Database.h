#pragma once
#include <optional>

#include "engine/guard.h"
#include "tables/Connection.h"

// The configuration database, which is open only while it is asked:
//     const auto steps = the<Database>().ask<CfgGuide>("select * from cfg_guide where id = ? order by step", {guide});
class Database {
public:
    // Opens the copy in the download folder, where patches land; the packaged file is copied there first if need be.
    void connect(const std::string& filePath);
    // SQL is written in the code; everything else is a value for one of its question marks.
    template <class Row>
    std::vector<Row> query(const std::string& sql, const std::vector<Json>& values = {}) const {
        return from<std::vector<Row>>(open().query(sql, values));
    }
    Json tables() const;  // all that are held in memory, as the server would send them
    void disconnect() { local_db.reset(); }

    // One question alone; nothing if the database can't be read.
    template <class Row>
    std::vector<Row> ask(const std::string& sql, const std::vector<Json>& values = {}) {
        std::vector<Row> rows;
        guarded([&] {
            connect("res/db/k47.db");
            rows = query<Row>(sql, values);
        });
        disconnect();
        return rows;
    }

private:
    const Connection& open() const;
    bool openWhole(const std::string& path);

    std::optional<Connection> local_db;
};
