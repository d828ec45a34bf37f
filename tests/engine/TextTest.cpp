#include "engine/Text.h"

#include <gmock/gmock.h>

#include "EmptyScreen.h"
#include "engine/Label.h"
#include "engine/RichText.h"
#include "engine/Sight.h"

using testing::ElementsAre;

namespace {
// Whether the text is drawn in the area it claims, and nowhere else.
void expectInkInside(EmptyScreen& screen, Node& text, const std::string& what) {
    text.setAnchor({0, 0});
    text.setPosition({20, 20});
    const auto size = text.size();
    const int width = int(std::ceil(size.width)) + 40, height = int(std::ceil(size.height)) + 40;
    const auto seen = screen.pixels({0, 0, float(width), float(height)});
    int left = width, right = 0, top = height, bottom = 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (seen[size_t(y * width + x)].g > 100) {
                left = std::min(left, x), right = std::max(right, x);
                top = std::min(top, y), bottom = std::max(bottom, y);
            }
    EXPECT_GE(left, 19) << what;
    EXPECT_LE(right, 21 + int(size.width)) << what;
    EXPECT_GE(top, 19) << what;
    EXPECT_LE(bottom, 21 + int(size.height)) << what;
    EXPECT_GT(float(right - left), size.width * .8f) << what;
}

const std::string scripts[] = {"Attack 1,234!",    "攻擊敵軍城池", "攻击敌军城池", "おはようカタカナ",
                               "전투를시작합니다", "★∞●￥₩",       "😀🎉👍",          "勝利😀！"};
}  // namespace

TEST(Texts, AreDrawnInTheSizeThatTheyReport) {
    for (const auto& text : scripts)
        for (const float size : {18.f, 24.f, 37.5f}) {
            EmptyScreen screen;
            auto& label = screen.put("label", make<Label>(text, size));
            EXPECT_GT(label.width(), size);
            expectInkInside(screen, label, text);
            EXPECT_EQ(label.size(), label.drawnSize());

            auto& rich = screen.put("rich", make<RichText>(std::vector<TextRun>{{text, size}}));
            label.hide();
            EXPECT_NEAR(rich.width(), label.width(), 1) << text;
            expectInkInside(screen, rich, text);
        }
}

// Calligraphy lacks some letters that players have in their names.
TEST(Texts, ANameIsDrawnInOneFont) {
    const auto inkOfFirstLetter = [](const char* name, Face face) {
        constexpr float size = 40;
        EmptyScreen screen;
        auto& label = screen.put("label", make<Label>(name, size), {20, 20});
        label.setAnchor({0, 0});
        label.setFace(face);
        return std::ranges::count_if(screen.pixels({20, 0, size, 100}), [](Color seen) { return seen.g > 100; });
    };
    EXPECT_NE(inkOfFirstLetter("曹操", Face::title), inkOfFirstLetter("曹操", Face::text));
    EXPECT_EQ(inkOfFirstLetter("曹龘", Face::title), inkOfFirstLetter("曹龘", Face::text));
}

// A font without a character draws the same empty box for all of them.
TEST(Texts, EveryScriptHasItsCharacters) {
    const std::pair<const char*, const char*> pairs[] = {
        {"國", "戰"}, {"国", "战"},   {"あ", "ア"}, {"한", "글"}, {"★", "∞"}, {"😀", "🎉"}, {"ก", "ข"}, {"ᴋ", "ɪ"},
        {"𝕷", "𝖔"},   {"𠮷", "𬭎"}, {"㑇", "㐱"}, {"ễ", "ữ"},   {"♛", "⚝"}, {"꧁", "༺"}, {"Ѭ", "ϸ"}};
    for (const auto& [one, two] : pairs) {
        EmptyScreen screen;
        auto& label = screen.put("label", make<Label>(one, 40));
        label.setAnchor({0, 0});
        const auto first = screen.pixels({0, 0, 50, 50});
        label.setText(two);
        EXPECT_NE(first, screen.pixels({0, 0, 50, 50})) << one << two;
    }
}

TEST(Texts, AMissingLetterIsABoxAndAnInvisibleSignTakesNoRoom) {
    EmptyScreen screen;
    auto& label = screen.put("label", make<Label>("\u1200", 40));
    label.setAnchor({0, 0});
    EXPECT_GT(std::ranges::count_if(screen.pixels({0, 0, 50, 50}), [](Color seen) { return seen.g > 100; }), 50);
    for (const auto* sign : {"\u200B", "\u200D", "\u200E", "\u202E", "\u2060", "\uFE0F", "\uFEFF"})
        EXPECT_EQ(Text::width("君" + std::string(sign) + "主", 40), Text::width("君主", 40)) << int(sign[1]);
}

TEST(Texts, MarksStayWithTheirLetter) {
    EmptyScreen screen;
    const float room = Text::width("ที่", 20) + 2;
    EXPECT_THAT(Text::lines("ที่นี่กำ", 20, room), ElementsAre("ที่", "นี่", "กำ"));
    EXPECT_LT(Text::width("x\u0308", 40), Text::width("x", 40) * 1.2f) << "above it, not beside";

    auto& label = screen.put("label", make<Label>("ปี่", 40), {20, 20});  // higher than a line
    label.setAnchor({0, 0});
    const auto ink = [&](float from, float to) {
        return std::ranges::count_if(screen.pixels({0, from, 100, to - from}), [](Color seen) { return seen.g > 100; });
    };
    EXPECT_GT(ink(20 + label.height(), 40 + label.height()), 0);
    EXPECT_EQ(ink(0, 20), 0);
}

TEST(Texts, EmojiKeepTheirOwnColours) {
    EmptyScreen screen;
    auto& label = screen.put("label", make<Label>("😀", 60, Color{255, 0, 0, 255}));
    label.setAnchor({0, 0});
    int yellow = 0;
    for (const auto& pixel : screen.pixels({0, 0, 60, 60})) yellow += pixel.r > 200 && pixel.g > 150;
    EXPECT_GT(yellow, 1000);
}

TEST(Texts, BreakWhereReadersExpectIt) {
    const std::pair<const char*, std::vector<std::string_view>> cases[] = {
        {"attack the city", {"attack ", "the ", "city"}},
        {"進攻，勝利！", {"進", "攻，", "勝", "利！"}},
        {"「你好」嗎", {"「你", "好」", "嗎"}},
        {"見꧁龍虎꧂了", {"見", "꧁龍", "虎꧂", "了"}},
        {"得到100金", {"得", "到", "100", "金"}},
        {"還有10分鐘", {"還", "有", "10分鐘"}},
        {"3人で勝利のカードを得る", {"3人で", "勝利の", "カードを", "得る"}},
        {"褒美をお受け取りください", {"褒美を", "お受け", "取りください"}},
        {"전투 시작", {"전투 ", "시작"}},
        {"好😀👍🏽", {"好", "😀", "👍🏽"}},
        {"v1.2-3", {"v1.2-3"}},
        {"", {}},
    };
    for (const auto& [text, pieces] : cases) EXPECT_EQ(Text::pieces(text), pieces) << text;
}

TEST(Texts, WrapAtTheirWidthAndAtLineBreaks) {
    EmptyScreen screen;
    Label label("一二三四五六七八九十", 20);
    const float one = label.width() / 10;
    label.setSize({one * 4.5f, 0});
    EXPECT_EQ(label.lineCount(), 3);
    EXPECT_EQ(label.width(), one * 4.5f);
    EXPECT_NEAR(label.drawnSize().width, one * 4, 1);
    EXPECT_NEAR(label.height(), Text::lineHeight(20) * 3, 1);
    label.setText("一\n二\n");
    EXPECT_EQ(label.lineCount(), 3);
    const auto broken = [&](const char* text, float letters) { return Text::lines(text, 20, one * letters + 1); };
    EXPECT_THAT(broken("首次儲值任意金額，即可獲得神兵利器！", 15),
                ElementsAre("首次儲值任意金額，", "即可獲得神兵利器！"));
    EXPECT_THAT(broken("好，這就把兵馬都帶到城下去", 11), ElementsAre("好，這就把兵馬都帶到", "城下去"));
    label.setText("Donaudampfschifffahrt");  // longer than a line
    label.setSize({60, 0});
    EXPECT_GT(label.lineCount(), 2);
    EXPECT_LE(label.drawnSize().width, 60);
    label.setSize({});
    EXPECT_EQ(label.lineCount(), 1);
}

TEST(Texts, BrokenBytesDoNoHarm) {
    EmptyScreen screen;
    for (const auto& text : {std::string("\xE4\xB8"),
                             std::string("a\xFF"
                                         "b"),
                             std::string("\x80\x80"), std::string("a\0b", 3), std::string("\xF8\x88\x80\x80\x80")}) {
        auto& label = screen.put("label", make<Label>(text));
        label.setSize({30, 0});
        screen.put("rich", make<RichText>(std::vector<TextRun>{{text}}, 30));
        screen.frame();
    }
}

TEST(RichTexts, WrapRunsOfManySizesAsOneText) {
    EmptyScreen screen;
    auto icon = make<Panel>(Size{30, 50}, Color{});
    RichText text({{"一二三", 20}, {"四五六", 30, {255, 0, 0, 255}, true}, {.node = icon}, {"七\n八", 20}}, 100);
    // 一二三 | 四五六 | icon 七 | 八: each line is as high as its highest part
    EXPECT_LE(text.width(), 100);
    EXPECT_GT(text.height(), Text::lineHeight(30) + 50 + Text::lineHeight(20) - 1);
    EXPECT_EQ(icon->parent(), &text);
    float lowest = text.height();
    for (const auto& part : text.children()) {
        EXPECT_GE(part->position().x, 0);
        EXPECT_LE(part->position().x + part->width(), 101);
        lowest = std::min(lowest, part->position().y);
    }
    EXPECT_EQ(lowest, 0);
    text.setWrap(0);
    EXPECT_NEAR(text.height(), 50 + Text::lineHeight(20), 1);
    EXPECT_EQ(text.text(), "一二三四五六七\n八");
}

TEST(RichTexts, AWordOfTwoColoursStaysOnOneLine) {
    EmptyScreen screen;
    const float room = Text::width("부대가 주천", 20) + 5;
    const RichText text({{"부대가 ", 20}, {"주천", 20, {255, 0, 0, 255}}, {"을 점령", 20}}, room);
    const auto& parts = text.children();
    ASSERT_EQ(parts.size(), 3u);
    EXPECT_GT(parts[0]->position().y, parts[1]->position().y);
    EXPECT_EQ(parts[1]->position().y, parts[2]->position().y);
}

TEST(RichTexts, ANameIsNotBroken) {
    EmptyScreen screen;
    const float room = Text::width("一支大軍由歐陽", 20) + 5;
    const RichText text({{"一支大軍由", 20}, {"歐陽克定", 20, {255, 0, 0, 255}}, {"率領，正向您的城池進發", 20}}, room);
    const auto isName = [](const auto& part) { return wordsOn(*part) == "歐陽克定"; };
    EXPECT_EQ(std::ranges::count_if(text.children(), isName), 1);
}

TEST(RichTexts, NoLineBeginsWithACommaOrHoldsOneLetter) {
    EmptyScreen screen;
    const float one = Text::width("一", 20);
    const auto lastLine = [](const RichText& text) {
        std::string words;
        for (const auto& part : text.children())
            if (part->position().y == 0) words += wordsOn(*part);
        return words;
    };
    const Color red{255, 0, 0, 255};
    EXPECT_EQ(lastLine(RichText({{"未能成功佔領", 20}, {"下邳", 20, red}, {"，全軍覆沒。", 20}}, one * 8 + 1)),
              "下邳，全軍覆沒。");
    EXPECT_EQ(lastLine(RichText({{"三分鐘", 20, red}, {"到達的大戰即將來臨。", 20}}, one * 11 + 1)), "來臨。");
}

TEST(RichTexts, AnEmptyOneHasNoSizeAndALineBreakHasAHeight) {
    EmptyScreen screen;
    EXPECT_EQ(RichText().size(), Size{});
    EXPECT_NEAR(RichText({{"\n", 20}}).height(), 2 * Text::lineHeight(20), 1);
}

// No card holds a picture as high as this message, or as wide.
TEST(Texts, OfAnyLengthCanBeRead) {
    EmptyScreen screen;
    std::string lines = "W";
    for (int i = 0; i < 2000; ++i) lines += "\nW";
    auto& tall = screen.put("tall", make<Label>(lines));
    tall.setAnchor({0, 0});
    const float line = tall.height() / 2001;
    const auto ink = [&](const Rect& area) {
        return std::ranges::count_if(screen.pixels(area), [](Color pixel) { return pixel.g > 100; });
    };
    const auto one = ink({0, 0, 60, line});
    EXPECT_GT(one, 20);
    EXPECT_NEAR(ink({0, 0, 60, 10 * line}), 10 * one, one);
    tall.setPosition({0, 750 - tall.height()});
    EXPECT_NEAR(ink({0, 750 - 5 * line, 60, 5 * line}), 5 * one, one);

    tall.setText(std::string(12'000, 'W'));
    tall.setPosition({0, 100});
    EXPECT_GT(ink({0, 100, 1300, line}), one);
}

TEST(Texts, ThatWouldBeTooWideAreWrittenSmaller) {
    Label name("一二三四五六七八", 26);
    const auto natural = name.drawnSize();
    name.setFit(166);
    EXPECT_LE(name.drawnSize().width, 166);
    EXPECT_GT(name.drawnSize().width, 150);
    name.setText("一二三");
    EXPECT_EQ(name.drawnSize().height, natural.height) << "that one fits";
}

TEST(Texts, BetweenTwoPixelsAreAsSharpAsOnOneOnceTheyRest) {
    EmptyScreen screen;
    auto& label = screen.put("label", make<Label>("王青璋", 21));
    label.setAnchor({0, 0});
    const auto drawnAt = [&](Vec place) {
        label.setPosition(place);
        return screen.pixels({0, 0, 120, 60});
    };
    const auto sharp = drawnAt({20, 20});
    EXPECT_NE(drawnAt({20.4f, 20.4f}), sharp) << "it would tremble on a ground that moves with it";
    for (int i = 0; i < 6; ++i) drawnAt({20.4f, 20.4f});
    EXPECT_EQ(drawnAt({20.4f, 20.4f}), sharp);
}
