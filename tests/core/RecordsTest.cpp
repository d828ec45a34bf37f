#include "core/records.h"

#include <gtest/gtest.h>

namespace {
struct Goods {
    int id = 0;
    double num = 1;
    RECORD(id, num)
};

struct Shop {
    std::string name;
    bool open = false;
    std::vector<Goods> goods;
    std::map<int, Goods> byPlace;
    std::optional<int> cd;
    std::vector<int> cities;
    int auto_ = 0;
    RECORD(name, open, goods, byPlace, cd, cities, auto_)
};

Json shop(const std::string& json) { return toJson(from<Shop>(Json::parse(json))); }
}  // namespace

TEST(Records, ReadWhatTheServerSendsInAnyOfItsForms) {
    const auto expected = Json::parse(R"({
        "name": "5", "open": true, "goods": [{"id": 3, "num": 2.5}, {"id": 4, "num": 1.0}],
        "byPlace": {"7": {"id": 9, "num": 1.0}}, "cd": 0, "cities": [10, 20], "auto": 1})");
    EXPECT_EQ(shop(R"({"name": 5, "open": 1, "goods": [{"id": "3", "num": "2.5"}, {"id": 4, "more": 1}],
                       "byPlace": {"7": {"id": 9}}, "cd": "0", "cities": [10, "20"], "auto": 1})"),
              expected);
    EXPECT_EQ(shop(R"({"name": "5", "open": "1", "goods": "3, 2.5; 4;", "byPlace": {"7": "9"}, "cd": 0,
                       "cities": "10, 20", "auto": "1"})"),
              expected);
}

TEST(Records, APartialOneChangesOnlyWhatItHas) {
    auto shop = from<Shop>(Json::parse(R"({"name": "old", "goods": "1,1;2,2", "byPlace": {"1": "5"}, "cities": "3"})"));
    const auto before = toJson(shop);
    for (const auto* nothing : {"{}", "[]", "null", "7", R"({"name": null, "goods": 5, "cities": {}, "unknown": 1})"})
        merge(shop, Json::parse(nothing));
    EXPECT_EQ(toJson(shop), before);

    merge(shop, Json::parse(R"({"goods": [], "byPlace": [], "cities": ""})"));
    EXPECT_TRUE(shop.goods.empty() && shop.byPlace.empty() && shop.cities.empty());
    EXPECT_EQ(shop.name, "old");
    EXPECT_FALSE(shop.cd);
}

TEST(Records, HoldTheNearestNumberTheyCan) {
    const std::pair<const char*, int> cases[] = {{"3000000000", 2147483647},
                                                 {"-1e300", -2147483647 - 1},
                                                 {"\"99999999999\"", 2147483647},
                                                 {"18446744073709551615", 2147483647},
                                                 {"7.9", 7}};
    for (const auto& [sent, held] : cases) EXPECT_EQ(from<int>(Json::parse(sent)), held) << sent;
    EXPECT_EQ(from<unsigned>(Json(-1)), 0u);
}
