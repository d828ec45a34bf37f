#include "game/shops/sayings.h"

#include "core/text.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "game/store/config/ConfigData.h"
#include "tests/GameTest.h"

namespace {
struct Shopkeeper : GameTest {
    Shopkeeper() { the<ConfigData>().initDataLocal(); }
};
}  // namespace

TEST_F(Shopkeeper, TellsMoreOfHerselfTheBetterSheKnowsThePlayer) {
    const std::pair<int, size_t> lines[] = {{1, 7},   {10, 7},  {11, 11}, {15, 11},
                                            {16, 17}, {20, 17}, {21, 23}, {99, 23}};
    for (const auto& [intimacy, count] : lines) EXPECT_EQ(sayings("shop_talk", intimacy).size(), count) << intimacy;
}

TEST_F(Shopkeeper, OfTheLandladyHintsAtOneGift) {
    for (int gift = 501; gift <= 505; ++gift) {
        EXPECT_EQ(sayings("market_talk", gift).size(), 9u) << gift;
        EXPECT_EQ(sayings("market_favourite", gift).size(), 1u) << gift;
    }
}

// Over her bubble hangs the shop's sign.
TEST_F(Shopkeeper, SaysNothingLongerThanFourLines) {
    for (const auto* language : {"zh_cn", "ja_jp", "ko_kr", "zh_tw"}) {
        setLang(language);
        the<ConfigData>().initDataLocal();
        const auto shop = Layout::load("resources/layout/DlgShop.csb");
        auto& words = dynamic_cast<Label&>(*shop->find("Text_say"));
        for (const auto& [id, saying] : the<ConfigData>().data.cfg_saying) {
            words.setText(saying.line);
            EXPECT_LE(words.lineCount(), 4) << saying.line;
        }
    }
}
