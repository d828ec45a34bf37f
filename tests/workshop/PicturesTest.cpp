#include <gmock/gmock.h>

#include "Sources.h"
#include "tools/workshop/Texts.h"
#include "tools/workshop/sections.h"

using testing::HasSubstr;
using testing::Not;
using testing::UnorderedElementsAre;

namespace {
class Pictures : public Sources {
protected:
    std::vector<std::string> files(const std::string& catalogue) {
        write("pictures/all.txt", catalogue);
        std::vector<std::string> files;
        for (const auto& job : pictures(assets)) files.push_back(job.file);
        return files;
    }

    std::string recipe(const std::string& line) {
        write("pictures/all.txt", line);
        return pictures(assets).front().recipe;
    }

    void SetUp() override {
        write("pictures/shared.svg", "");
        write("pictures/motifs/horse.svg", "<path d='M0,0 H64'/>");
        write("pictures/templates/button.svg",
              "<!-- caption tone=red|green state=normal|pressed --><text x='{w/2}'>{caption}</text>");
        write("pictures/templates/icon.svg", "<!-- motif --><use href='#motif'/>");
        write("tables/cfg_item.csv", "id,icon\n1,gold\n2,\n3,silver\n");
        write("texts/ja_jp.po", "msgid \"確定\"\nmsgstr \"決定\"\n");
        for (const std::string language : {"zh_tw", "zh_cn", "ko_kr"}) write("texts/" + language + ".po", "");
        readCatalogues(assets);
    }
};
}  // namespace

TEST_F(Pictures, ACaptionIsDrawnAgainWhereItReadsDifferently) {
    EXPECT_THAT(files("b.png button 90x40 確定 _1=pressed"),
                UnorderedElementsAre("res/b.png", "res/b_1.png", "res/zh_cn/res/b.png", "res/zh_cn/res/b_1.png",
                                     "res/ja_jp/res/b.png", "res/ja_jp/res/b_1.png"));
}

TEST_F(Pictures, AFamilyLeavesOutWhatHasALineOfItsOwnOrNoName) {
    EXPECT_THAT(files("{icon}.png icon 9x9 horse each=cfg_item only={icon}\n"
                      "gold.png icon 20x20 horse\n"),
                UnorderedElementsAre("res/gold.png", "res/silver.png"));
}

TEST_F(Pictures, FormulasHalveOddSizesAndValuesStayText) {
    EXPECT_THAT(recipe("b.png button 45x40 \"A & <b>\""), HasSubstr("<text x='22.5'>A &amp; &lt;b></text>"));
}

TEST_F(Pictures, ATemplateShowsWhatAnotherDraws) {
    write("pictures/templates/card.svg",
          "<!-- who --><picture template='button' w='{w/2}' h='40' caption='{who}'/><br/>");
    EXPECT_THAT(recipe("b.png card 90x90 who=elder"), HasSubstr("<g><text x='22.5'>elder</text></g><br/>"));
}

TEST_F(Pictures, RoadsFollowTheCitiesAndWhatStandsInTheirWayMakesRoom) {
    write("pictures/motifs/land.svg",
          "<rect id='ground' width='900' height='500'/><path id='roads'/><path class='hill' d='M50 50 450 350h0'/>");
    write("pictures/templates/land.svg",
          "<!-- motif cities --><marker id='hill' markerWidth='80' markerHeight='300'/>");
    const std::string line = "b.png land 900x500 land cities=cfg_city", head = "cid,type,x,y,relation\n1,1,150,200,2\n";
    write("tables/cfg_city.csv", head + "2,1,750,200,1\n");
    EXPECT_THAT(recipe(line),
                AllOf(HasSubstr("id=\"roads\" d=\"M150 300 "), HasSubstr(" 750 300\""), HasSubstr("d=\"M50 50h0\"")));
    write("tables/cfg_city.csv", head + "2,1,150,20,1\n");
    EXPECT_THAT(recipe(line), AllOf(HasSubstr(" 150 480\""), HasSubstr("d=\"M50 50 450 350h0\"")));
}

TEST_F(Pictures, OnlyWhatADrawingNamesMakesItNew) {
    write("pictures/shared.svg",
          "<defs><g id='red'/><g id='leaf'/><g id='tree'><use href='#leaf'/></g></defs>"
          "<style>.hot { fill: url(#red) } .hot.cold { opacity: 0 }</style>");
    write("pictures/templates/icon.svg", "<!-- motif --><use href='#tree' class='big hot'/>");
    const auto drawing = recipe("a.png icon 9x9 horse");
    for (const auto* used : {"id=\"red\"", "id=\"leaf\"", "id=\"tree\"", ".hot {"})
        EXPECT_THAT(drawing, HasSubstr(used));
    EXPECT_THAT(drawing, Not(HasSubstr("cold")));
    EXPECT_THAT(recipe("b.png button 9x9 確定"), Not(HasSubstr("red")));
}

TEST_F(Pictures, AMisprintIsNamedWithItsFileAndLine) {
    const struct {
        std::string line, wrong;
    } misprints[] = {
        {"b.png buton 90x40 確定", "no template buton"},
        {"b.png button 90x40", "needs caption"},
        {"b.png button 90x40 確定 tnoe=red", "takes no tnoe"},
        {"b.png button 90x40 確定 tone=rde", "no tone rde"},
        {"b.png button 90x40 確定 _1=presed", "no state presed"},
        {"b.png button 90 確定", "no size: 90"},
        {"b.png icon 9x9 hrose", "hrose"},
        {"{icno}.png icon 9x9 horse each=cfg_item", "icno"},
        {"b.png icon 9x9 horse each=cfg_itme", "cfg_itme"},
        {"a.png icon 9x9 horse", "drawn"},
        {"b.gif icon 9x9 horse", "b.gif"},
        {"b.png button 90x40 \"確定", "isn't closed"},
    };
    for (const auto& [line, wrong] : misprints)
        EXPECT_THAT(complaint([&] { files("a.png icon 9x9 horse\n" + line); }),
                    AllOf(HasSubstr("all.txt:2: "), HasSubstr(wrong)));
}
