#include <gmock/gmock.h>

#include <fstream>

#include "engine/Files.h"
#include "tools/workshop/sections.h"

using testing::HasSubstr;

namespace {
// The game's own tables with one line changed.
class TableSources : public testing::Test {
protected:
    std::string buildWith(const std::string& table, const std::string& line, const std::string& changed) {
        const auto source = assets / "tables" / (table + ".csv");
        auto text = textOf(source);
        const auto place = text.find(line);
        EXPECT_NE(place, text.npos) << line;
        std::ofstream(source) << text.replace(place, line.size(), changed);

        testing::internal::CaptureStderr();
        const bool whole = carryOut(tables(assets), assets / "package");
        const auto complaint = testing::internal::GetCapturedStderr();
        EXPECT_EQ(whole, complaint.empty());
        return complaint;
    }

private:
    void SetUp() override {
        std::filesystem::create_directories(assets);
        std::filesystem::copy("assets/tables", assets / "tables");
    }
    void TearDown() override { std::filesystem::remove_all(assets); }

    const std::filesystem::path assets = Files::writable() + "assets";
};
}  // namespace

TEST_F(TableSources, AFaultIsNamedWithItsFileAndColumn) {
    const struct {
        std::string table, line, changed, column, value;
    } faults[] = {
        {"cfg_login", "\n1,2,2000\n", "\n1,2,2o00\n", "count", "2o00"},
        {"cfg_login", "\n1,2,2000\n", "\n1,2,\n", "count", "\"\""},
        {"cfg_login", "\n1,2,2000\n", "\n1,999,2000\n", "itemid", "999"},
        {"cfg_activity_7days", "\"1,50;302,2\"", "\"1,50;302\"", "award", "1,50;302"},
        {"cfg_login", "\nday,itemid,count\n", "\nday,itemid,number\n", "column", "number"},
        {"cfg_login", "\nday,itemid,count\n1,2,2000\n", "\nday,itemid,count\n1,2,2000,7\n", "4 values", "3 columns"},
    };
    for (const auto& fault : faults) {
        const auto complaint = buildWith(fault.table, fault.line, fault.changed);
        EXPECT_THAT(complaint, HasSubstr(fault.table + ".csv"));
        EXPECT_THAT(complaint, HasSubstr(fault.column));
        EXPECT_THAT(complaint, HasSubstr(fault.value));
        buildWith(fault.table, fault.changed, fault.line);
    }
}
