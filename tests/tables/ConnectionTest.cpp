#include "tables/Connection.h"

#include <gtest/gtest.h>

#include "engine/Files.h"

namespace {
struct Connected : testing::Test {
    Connected() {
        file.query("create table names (id, name)");
        file.query("insert into names values (?, ?)", {1, "it's"});
        file.query("insert into names values (?, ?)", {2, "two"});
    }
    ~Connected() override { Files::remove(path); }

    const std::string path = Files::writable() + "names.db";
    const Connection file{path};
};
}  // namespace

TEST_F(Connected, BoundValuesDontChangeTheQuery) {
    const auto named = [&](const Json& name) {
        return file.query("select id from names where name = ?", {name}).size();
    };
    EXPECT_EQ(named("it's"), 1);
    for (const auto* trick : {"x' or '1' = '1", "x'; drop table names; --", "\" or 1 = 1 --"})
        EXPECT_EQ(named(trick), 0);
    EXPECT_EQ(file.query("select * from names").size(), 2);
}

TEST_F(Connected, NothingCanBeReadWithoutTheKey) {
    const auto content = *Files::read(path);
    EXPECT_EQ(content.find("SQLite format"), content.npos);
    EXPECT_EQ(content.find("names"), content.npos);
}
