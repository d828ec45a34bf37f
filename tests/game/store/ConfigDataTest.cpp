#include "game/store/config/ConfigData.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Files.h"
#include "game/store/config/Database.h"

using testing::ElementsAre;
using testing::IsEmpty;

class Configuration : public testing::Test {
protected:
    Configuration() {
        the<Config>().DOWNLOAD_PATH = Files::writable();
        config.initDataLocal();
    }
    ConfigData config;
};

TEST_F(Configuration, TheServersTablesTakeThePlaceOfWholeTables) {
    const auto generals = config.data.cfg_general.size();
    config.initWithGMData(Json::parse(R"({
        "cfg_item": [{"id": 1, "name": "first"}, {"id": "1", "name": "second"}],
        "cfg_luoyang_city": [{"cid": 1, "relation": "2,3"}, {"cid": 2, "relation": ""}],
        "gm_weekend_game": [{"mode": 4}]
    })"));
    EXPECT_EQ(config.data.cfg_item.size(), 1);
    EXPECT_EQ(config.data.cfg_item.find(1)->name, "second");
    EXPECT_THAT(config.data.cfg_luoyang_city.find(1)->relation, ElementsAre(2, 3));
    EXPECT_THAT(config.data.cfg_luoyang_city.find(2)->relation, IsEmpty());
    EXPECT_EQ(config.data.cfg_general.size(), generals);
    EXPECT_EQ(config.sent("gm_weekend_game")->at(0)["mode"], 4);

    config.initDataLocal();
    EXPECT_GT(config.data.cfg_item.size(), 1);
    EXPECT_FALSE(config.sent("gm_weekend_game"));
}

TEST_F(Configuration, ACopyIsMadeAnewWhenItIsDamagedAndOnlyThen) {
    const auto copy = Files::writable() + "res/db/k47.db";
    const auto whole = Files::read(copy).value();
    auto torn = whole;
    torn.replace(torn.size() / 2, 8, "00000000");
    for (const auto& damaged : {std::string(), whole.substr(0, whole.size() / 2), std::string(9999, '\0'), torn}) {
        Files::write(copy, damaged);
        EXPECT_TRUE(config.initDataLocal());
        EXPECT_EQ(Files::read(copy), whole);
    }
    std::filesystem::last_write_time(copy, {});  // a patch may be older than the package
    const auto longAgo = std::filesystem::last_write_time(copy);
    config.initDataLocal();
    EXPECT_EQ(std::filesystem::last_write_time(copy), longAgo);
}

TEST_F(Configuration, EachGuideHasItsOccasionOrFollowsTheOneBefore) {
    const std::set<int> occasions = {1, 10, 13, 14, 15, 17};
    the<Database>().connect("res/db/k47.db");
    std::map<int, int> goesOn;  // by guide, as its last step says
    for (const auto& step : the<Database>().query<CfgGuide>("select * from cfg_guide order by id, step")) {
        goesOn[step.id] = step.continue_;
        const bool points = step.click_area != "0";  // then it waits for the player, who reads nothing meanwhile
        EXPECT_FALSE(points && (step.auto_ || step.alert_visible)) << step.id << ", " << step.step;
        EXPECT_EQ(step.alert_visible > 0, !step.msg.empty()) << step.id << ", " << step.step;
    }
    the<Database>().disconnect();
    EXPECT_EQ(goesOn.size(), 17u);
    for (const auto& [guide, next] : goesOn) EXPECT_EQ(next > 0, guide < 17 && !occasions.contains(guide + 1)) << guide;
}

TEST_F(Configuration, LanguagesAreFoundByTheCodesOfAllDevices) {
    for (const auto& [code, lang] : std::map<std::string, std::string>{
             {"en-US", "en"}, {"ja", "ja"}, {"ko_KR", "ko"}, {"zh-TW", "zh_tw"}, {"zh-Hant", "zh_hant"}})
        EXPECT_EQ(config.getLanguageByLang(code)->lang, lang);
    EXPECT_FALSE(config.getLanguageByLang("xx"));
}

TEST_F(Configuration, EveryCityCanBeReachedOnRoadsThatGoBothWays) {
    for (const auto* map : {&config.data.cfg_city, &config.data.cfg_luoyang_city}) {
        std::set<int> reached;
        std::vector<int> next{map->begin()->first};
        while (!next.empty()) {
            const auto& city = *map->find(next.back());
            next.pop_back();
            if (!reached.insert(city.cid).second) continue;
            for (const int neighbour : city.relation) {
                EXPECT_THAT(map->find(neighbour)->relation, testing::Contains(city.cid)) << city.name;
                next.push_back(neighbour);
            }
        }
        EXPECT_EQ(reached.size(), map->size());
    }
}

namespace {
// Calls `act` for each reward and price in a row, however deep it lies.
template <class Value>
void eachAward(const Value& value, auto act) {
    if constexpr (requires { value.itemid, value.amount; })
        act(value);
    else if constexpr (Record<Value>)
        eachField(value, [&](const auto&, const auto& field) { eachAward(field, act); });
    else if constexpr (requires { value.begin()->second; })
        for (const auto& [key, item] : value) eachAward(item, act);
    else if constexpr (requires { value.begin()->itemid; })
        for (const auto& item : value) eachAward(item, act);
}
}  // namespace

TEST_F(Configuration, EveryRewardIsAThingThatExists) {
    eachAward(config.data, [&](const auto& award) {
        const int id = award.itemid;
        EXPECT_TRUE(config.data.cfg_item.find(id) || config.data.cfg_equip.find(id) || config.data.cfg_general.find(id))
            << id;
    });
}
