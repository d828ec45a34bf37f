#include "tables.h"

#include "engine/Files.h"
#include "tables/Connection.h"

namespace practice {
const Json& tablesAsSent() {
    static const auto all = readTables(Connection(Files::shipped() + "res/db/k47.db"));
    return all;
}

const Tables& tables() {
    static const auto all = [] {
        Tables read;
        merge(read, tablesAsSent());
        return read;
    }();
    return all;
}
}  // namespace practice
