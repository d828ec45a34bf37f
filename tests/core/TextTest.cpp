#include <gtest/gtest.h>

#include "core/palette.h"
#include "core/text.h"

// A tagged text: the runs, their colours, and what is underlined.
TEST(TaggedText, TagsColourAndUnderlineWhatFollows) {
    const Color red{255, 0, 0, 255}, blue{0, 0, 255, 255};
    const auto runs = TEXT_RTE("lost<1>我分享了一份<2N>戰報<3>給你", {red, blue});
    ASSERT_EQ(runs.size(), 3u);
    EXPECT_EQ(runs[0].text, "我分享了一份");
    EXPECT_EQ(runs[0].color, red);
    EXPECT_EQ(runs[1].text, "戰報");
    EXPECT_TRUE(runs[1].underlined);
    EXPECT_FALSE(runs[2].underlined);
    EXPECT_EQ(runs[2].color, palette("gold"));  // no third colour was given
}

TEST(TaggedText, BrokenTagsEndNothing) {
    EXPECT_TRUE(TEXT_RTE("", {}).empty());
    EXPECT_TRUE(TEXT_RTE("no tag", {}).empty());
    EXPECT_EQ(TEXT_RTE("<1", {}).at(0).text, "");
    EXPECT_EQ(TEXT_RTE("<1甲乙", {}).at(0).text, "甲乙");
    EXPECT_TRUE(TEXT_RTE("<", {}).empty());
    EXPECT_EQ(TEXT_RTE("<1>甲 < 乙<2>丙", {}).at(0).text, "甲 < 乙");
    EXPECT_EQ(TEXT_RTE("<1甲<2>乙", {}).at(0).text, "甲");
    const auto many = TEXT_RTE("<1>a<1>b<1>c<1>d<1>e<1>f<1>g<1>h<1>i<1>j<1>k", {});
    ASSERT_EQ(many.size(), 9u);
    EXPECT_EQ(many.back().text, "i<1>j<1>k");
}

TEST(Placeholders, AreFilledInOrderAndLiterally) {
    EXPECT_EQ(TEXT("獲得{1}*{2}", "100%", 3), "獲得100%*3");
    EXPECT_EQ(TEXT("{1}{1}", 2.5), "2.52.5");
    EXPECT_EQ(TEXT("{1}", .1f), "0.1");
    EXPECT_EQ(TEXT("{1}和{2}", "{2}", "x"), "{2}和x") << "somebody may be called that";
    EXPECT_EQ(TEXT("{1}!"), "{1}!");
    EXPECT_EQ(TEXT("a\\nb"), "a\nb");
}

TEST(Placeholders, AreFollowedByTheRightKoreanParticle) {
    const std::tuple<std::string, std::string, std::string> cases[] = {{"{1}을(를) 점령", "검각", "검각을 점령"},
                                                                       {"{1}을(를) 점령", "오", "오를 점령"},
                                                                       {"{1}이(가)", "유비", "유비가"},
                                                                       {"{1}와(과) {1}", "관평", "관평과 관평"},
                                                                       {"{1}(으)로", "낭야", "낭야로"},
                                                                       {"{1}(으)로", "광릉", "광릉으로"},
                                                                       {"{1}(으)로", "진출", "진출로"},
                                                                       {"{1}을(를)", "진출", "진출을"},
                                                                       {"<1>{1}<2>을(를)", "검각", "<1>검각<2>을"},
                                                                       {"{1}을(를)", "3", "3을"},
                                                                       {"{1}이(가)", "朱季龍", "朱季龍이(가)"},
                                                                       {"(으)로 <1 {1}이(가)", "", "(으)로 <1 이(가)"}};
    for (const auto& [text, name, expected] : cases) EXPECT_EQ(TEXT(text, name), expected);

    const auto runs = TEXT_RTE("<1>{1}<2>을(를) <1>{2}<2>(으)로", {}, 24, {"<3>검각", "낭야"});
    EXPECT_EQ(runs[0].text + runs[1].text + runs[2].text + runs[3].text, "<3>검각을 낭야로");
}

TEST(Strings, AreCutByCharacters) {
    EXPECT_EQ(utf8sub("a中b", 2, 2), "中");
    EXPECT_EQ(utf8sub("a中b", 2), "中b");
    EXPECT_EQ(utf8sub("a中b", 3, 1), "");
    EXPECT_EQ(utf8len("a中b\xE4"), 4);  // a character cut off at the end still counts
    EXPECT_EQ(formatN("<1>甲乙"), "<1>甲\n乙");
    EXPECT_EQ(split("a||b", "|"), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(splitToInt("1,,0,x,a0,3"), (std::vector<double>{1, 0, 3}));
    EXPECT_EQ(utfEmoji("a😀b★"), (std::vector{2, 4}));
}

TEST(Names, MayHoldStarsButNoEmoji) {
    EXPECT_FALSE(cantSetName("趙雲★"));
    EXPECT_TRUE(cantSetName("趙雲☀"));
    EXPECT_TRUE(cantSetName("趙😀雲"));
}

TEST(Messages, DeeperThanAnyRealOneAreRefused) {
    const auto nested = [](size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); };
    EXPECT_TRUE(parseJson(nested(50)).is_array());
    EXPECT_TRUE(parseJson(nested(200'000)).is_discarded());
    EXPECT_TRUE(parseJson("{\"a\"").is_discarded());
    EXPECT_EQ(parseJson(R"({"a\"[": "\\"})").size(), 1u);
    std::string words(200, '[');
    words.front() = words.back() = '"';
    EXPECT_TRUE(parseJson(words).is_string());
}

TEST(Numbers, AreReadFromWhateverTheServerSends) {
    const std::pair<Json, double> cases[] = {
        {" 5 ", 5},     {"1e3", 1000}, {"0x1A", 26}, {"5 apples", 0}, {"", 0},    {nullptr, 0},   {true, 0},
        {"-2.5", -2.5}, {"--5", 0},    {"0x-5", 0},  {"inf", 0},      {"NaN", 0}, {"-0x10", -16}, {Json::array(), 0}};
    for (const auto& [value, number] : cases) EXPECT_EQ(tonum(value), number) << value;
    EXPECT_EQ(tonum("zz", 36), 35 * 36 + 35);
    EXPECT_EQ(toint(2.5), 3);
    EXPECT_EQ(toint(-2.5), -2);
    EXPECT_EQ(toint("1e300"), std::numeric_limits<int64_t>::max());
    EXPECT_EQ(textForm(1 / 3.), "0.33333333333333");
    EXPECT_EQ(textForm(1e15), "1e+15");
    EXPECT_TRUE(isNull(0.0) && isNull("0") && isNull(nullptr) && isNull(""));
    EXPECT_FALSE(isNull("0.0") || isNull(false) || isNull(Json::array()));
}
