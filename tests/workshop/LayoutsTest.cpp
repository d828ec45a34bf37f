#include <gmock/gmock.h>

#include "Sources.h"
#include "tools/workshop/Texts.h"
#include "tools/workshop/sections.h"

using testing::HasSubstr;
using testing::Not;

namespace {
class LayoutSources : public Sources {
protected:
    void SetUp() override {
        write("layouts/pieces/card.xml",
              "<piece title=\"\" width=\"200\">\n"
              "    <Panel width=\"{width}\" height=\"90\"><Label text=\"{title}\"/><children/></Panel>\n"
              "</piece>");
        write("layouts/pieces/sign.xml", "<piece look=\"a\">\n\n<Image picture=\"resources/{look}.png\"/></piece>");
        write("texts/ja_jp.po", "msgid \"設定\"\nmsgstr \"せってい\"\n");
        for (const std::string language : {"zh_tw", "zh_cn", "ko_kr"}) write("texts/" + language + ".po", "");
        readCatalogues(assets);
    }

    const Jobs drawn = {{"res/resources/a.png", "", nullptr}, {"res/sheet/b.png", "", nullptr}};
};
}  // namespace

TEST_F(LayoutSources, APieceTakesParametersChildrenAndAPlace) {
    write("layouts/Dlg.xml", "<card title=\"設定\" x=\"50%\" height=\"70\"><Image picture=\"b.png\"/></card>");
    const auto layout = built(layouts(assets, drawn), "res/resources/layout/Dlg.csb");
    EXPECT_THAT(layout, HasSubstr("<Panel height=\"70\" width=\"200\" x=\"50%\">"));
    EXPECT_THAT(layout, HasSubstr("<Label text=\"設定\" />\n <Image picture=\"b.png\" />"));
}

TEST_F(LayoutSources, ALanguageHasItsOwnLayoutOnlyWhereItDiffers) {
    write("layouts/Dlg.xml", "<card title=\"設定\" width.ko_kr=\"260\"/>");
    const auto jobs = layouts(assets, drawn);
    EXPECT_THAT(built(jobs, "res/ja_jp/res/resources/layout/Dlg.csb"), HasSubstr("せってい"));
    EXPECT_THAT(built(jobs, "res/ko_kr/res/resources/layout/Dlg.csb"), HasSubstr("260"));
    EXPECT_THAT(built(jobs, "res/resources/layout/Dlg.csb"), Not(HasSubstr("260")));

    write("layouts/Dlg.xml", "<Panel/>");
    EXPECT_EQ(built(layouts(assets, drawn), "res/ja_jp/res/resources/layout/Dlg.csb"), "");
}

TEST_F(LayoutSources, AMisprintIsNamedWithItsFileAndLine) {
    const struct {
        std::string line, wrong;
    } misprints[] = {
        {"<Buton/>", "Buton"},
        {"<Button pictur=\"resources/a.png\"/>", "pictur"},
        {"<Button picture=\"resources/c.png\"/>", "resources/c.png"},
        {"<sign look=\"c\"/>", "resources/c.png, at "},
        {"<sign><Panel/></sign>", "put into a sign"},
        {"<Panel x=\"5o\"/>", "5o"},
        {"<Panel background=\"#12345\"/>", "#12345"},
        {"<Panel x.en_us=\"5\"/>", "en_us"},
        {"<Label text=\"{title}\"/>", "title"},
        {"<Panel><Label name=\"a\"/><Image name=\"a\"/></Panel>", "called a"},
        {"<Panel></Label>", "mismatch"},
    };
    for (const auto& [line, wrong] : misprints) {
        write("layouts/Dlg.xml", "<Panel>\n" + line + "\n</Panel>");
        const auto named = complaint([&] { layouts(assets, drawn); });
        EXPECT_THAT(named, HasSubstr("Dlg.xml:2: "));
        EXPECT_THAT(named, HasSubstr(wrong));
    }
}

TEST_F(LayoutSources, WhatPlayersReadIsFoundInCodeAndTables) {
    write("../src/Dlg.cpp",
          "// 註解\nshow(TEXT(\"第一行\\n關\"\n    \"羽\"), \"btn_yes\"); /* 不算 */ tell('\"', \"設定\");");
    write("tables/cfg.csv", "# name  text  its name\n# icon  word  a picture\nname,icon\n設定,圖\n關羽,圖\n");
    const auto jobs = texts(assets);
    const auto simplified = built(jobs, "res/lang/zh_cn.json");
    EXPECT_THAT(simplified, HasSubstr("\"第一行\\\\n關羽\": \"第一行\\\\n关羽\""));
    EXPECT_THAT(simplified, HasSubstr("\"關羽\": \"关羽\""));
    EXPECT_THAT(simplified, Not(HasSubstr("註解")));
    EXPECT_THAT(simplified, Not(HasSubstr("不算")));
    EXPECT_THAT(simplified, Not(HasSubstr("圖")));
    EXPECT_THAT(built(jobs, "res/lang/ja_jp.json"), HasSubstr("\"設定\": \"せってい\""));

    std::ostringstream missing;
    listUntranslated(missing);
    EXPECT_THAT(missing.str(), HasSubstr("msgid \"第一行\\n關羽\""));
}

TEST_F(LayoutSources, MarksInChineseAreAsWideAsItsCharacters) {
    const std::pair<const char*, const char*> marks[] = {
        {"銅錢不足,請稍後再試!", "銅錢不足，請稍後再試！"},
        {"<1>{1}<2>走了{3}里<3>,全軍覆沒.", "<1>{1}<2>走了{3}里<3>，全軍覆沒。"},
        {"很抱歉, 遊戲發生錯誤...", "很抱歉，遊戲發生錯誤..."},
        {"{1}.{2}.{3}獲", "{1}.{2}.{3}獲"}};
    for (const auto& [written, shown] : marks) EXPECT_EQ(translate("zh_tw", written), shown);
}

TEST_F(LayoutSources, ATranslationKeepsPlaceholdersAndColours) {
    write("texts/ko_kr.po", "msgid \"<1>{1}級\"\nmsgstr \"<1>레벨\"\n");
    EXPECT_THAT(complaint([&] { readCatalogues(assets); }), HasSubstr("ko_kr.po:2"));
}
