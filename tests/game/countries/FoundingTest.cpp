#include "game/connection/GameSocket.h"
#include "game/countries/DlgCountryTag.h"
#include "game/countries/DlgEmperorScroll.h"
#include "game/countries/DlgNationName.h"
#include "game/countries/DlgNationSelect.h"
#include "game/goods/DlgBag.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/trade.h"
#include "tests/game/countries/Subject.h"

namespace {
void giveEdicts(Subject& player) {
    player.me().the<practice::Belongings>().items.update({{"itemid", Item::foundingEdict}, {"amount", 2}});
}
}  // namespace

TEST(Founding, TheNewEmperorNamesHisCountryFirst) {
    Subject player(offices::emperor);
    player.enter();
    ASSERT_TRUE(player.shows<DlgNationSelect>());
    EXPECT_FALSE(player.widget("btn_develop").touchable());
    player.tapAt({5, 5}).frame();
    ASSERT_TRUE(player.shows<DlgNationSelect>());
    player.tap("btn_found").frame().tap("btn_yes").frame();

    const struct {
        const char *name, *answer;
    } refused[] = {
        {"", "請輸入正確的新名字"}, {"a,b", "不能包含"}, {"☀", "請輸入正確的新名字"}, {"大虞", "國號已被使用"}};
    for (const auto& [name, answer] : refused) {
        the<DlgNationName>().ui.field("txtF").setText(name);
        player.order("btn_yes");
        EXPECT_TRUE(player.hears(answer)) << name;
        if (player.sees("tf_text")) player.tap("btn_yes");
        player.wait(3);
    }
    the<DlgNationName>().ui.field("txtF").setText("★夏");
    player.order("btn_yes");
    ASSERT_TRUE(player.shows<DlgEmperorScroll>());
    EXPECT_EQ(the<RoleState>().country, player.own().country.id);
    EXPECT_EQ(player.own().country.type, CountryRecord::empire);
    EXPECT_EQ(player.realm("大虞").country.type, CountryRecord::kingdom);
    player.tap("btn_cancel").frame();
    EXPECT_FALSE(player.shows<DlgNationSelect>() || player.shows<DlgNationName>());
    player.enter();
    EXPECT_FALSE(player.shows<DlgNationSelect>());
}

// It has opened by itself, below the end of the contest, whose button waits for the choice.
TEST(Founding, TheChoiceLeadsOnThoughItWasOpenBefore) {
    Subject player(offices::emperor);
    player.enter();
    ASSERT_TRUE(player.shows<DlgNationSelect>());
    bool wentOn = false;
    the<GameSocket>().send({"Country@getMyCountry"},
                           [&](const Json& mine) { DlgNationSelect::settle(mine, [&] { wentOn = true; }); });
    player.settle().frame();
    ASSERT_TRUE(player.shows<DlgNationSelect>() && !wentOn);
    the<DlgNationSelect>().onClose();
    EXPECT_TRUE(wentOn);
}

TEST(Founding, OneEdictIsSpentAndOnlyIfItServes) {
    Subject player;
    giveEdicts(player);
    player.enter();
    practice::join(player.realm("西涼"), player.me());
    const int seats = player.realm("西涼").country.cabinetMax;
    the<SceneMain>().showDialog<DlgBag>();
    DlgNationSelect::openWithEdict(the<DlgBag>());
    player.settle().frame();
    player.server().refuseOnce("Country@inherit");
    player.order("btn_develop");
    EXPECT_TRUE(player.shows<DlgNationSelect>());
    player.compareAccounts();
    player.wait(2);
    practice::bring(player.me(), {{Item::foundingEdict, 1}});  // meanwhile
    player.settle();
    player.order("btn_develop");
    EXPECT_FALSE(player.shows<DlgNationSelect>());
    EXPECT_EQ(player.realm("西涼").country.cabinetMax, seats + 2);
    EXPECT_EQ(the<Bag>().getItemById(Item::foundingEdict).amount, 2);
    player.compareAccounts();
}

// The server has done what he chose, but nothing is heard of that.
TEST(Founding, ALostAnswerHoldsNobodyInTheChoice) {
    const struct {
        const char* call;
        int office;
        void (*choose)(Subject&);
        void (*happen)(Subject&);
    } cases[] = {
        {"Country@create", offices::emperor,
         [](Subject& player) {
             player.tap("btn_found").frame().tap("btn_yes").frame();
             the<DlgNationName>().ui.field("txtF").setText("夏");
             player.tap("btn_yes");
         },
         [](Subject& player) { player.rule(0, 0); }},
        {"Country@inherit", 6,
         [](Subject& player) {
             practice::join(player.realm("西涼"), player.me());
             DlgNationSelect::openWithEdict(the<DlgBag>());
             player.waitFor("btn_develop").tap("btn_develop");
         },
         [](Subject& player) { practice::pay(player.me(), Item::foundingEdict, 1); }},
    };
    for (const auto& [call, office, choose, happen] : cases) {
        SCOPED_TRACE(call);
        Subject player(office);
        if (office < offices::emperor) giveEdicts(player);
        player.enter();
        if (office < offices::emperor) player.tap("btn_bag").waitFor("scv_bag");
        player.server().loseOnce(call);
        choose(player);
        player.wait(1);
        happen(player);
        player.waitFor("網路連接逾時，請重新登入", 11).tap("btn_no");
        player.settle().frame();
        EXPECT_FALSE(player.shows<DlgNationSelect>() || player.shows<DlgNationName>());
    }
}

TEST(Founding, EveryNewReignCostsTheOthersASeat) {
    Subject player(offices::emperor);
    auto& world = player.server().world;
    const auto weakest = player.realm("東萊").country.id;
    player.rule();
    EXPECT_EQ(player.realm("東萊").country.cabinetMax, 2);
    EXPECT_EQ(player.own().country.point, countries::pointsOfReign);
    for (int reign = 0; reign < 2; ++reign) practice::enthrone(player.me());
    EXPECT_FALSE(practice::realmsOf(world).contains(weakest));
    int emperors = 0;
    for (auto& [uid, lord] : world.players) emperors += lord.role().office == offices::emperor;
    EXPECT_EQ(emperors, 1);
}

// ---- What is said of the emperor

TEST(Tags, NobodySaysAThingAndItsOpposite) {
    Subject player;
    player.enter().openList();
    player.order("btn_comment");
    auto& dialog = the<DlgCountryTag>();
    const auto tap = [&](int tag) {
        const auto& grid = dialog.ui.scroll("scv_tag");
        const int at = tag - 1;
        player.tapAt(grid.toScene({111 + 222 * float(at % 2), grid.height() - 34 - 68 * float(at / 2)})).frame();
    };
    tap(4);
    tap(3);
    EXPECT_TRUE(player.sees("與已選標籤的意思衝突"));
    tap(4);
    player.order("btn_ok");
    EXPECT_EQ(player.server().calls("Country@addTag"), 0);

    player.order("btn_comment");
    for (const int tag : {1, 3, 6, 8}) tap(tag);
    EXPECT_TRUE(player.sees("最多選擇三個評價標籤"));
    the<Countries>().initEmperors(Json::array());  // the server may list him only after his reign
    player.order("btn_ok");
    EXPECT_FALSE(player.shows<DlgCountryTag>());
    EXPECT_TRUE(player.sees("世人評價：勤於政事"));
    const auto tags = from<EmperorTags>(player.ask({"Country@getEmperorTag"}));
    EXPECT_EQ(tags.myTag, (std::vector{1, 3, 6}));
    EXPECT_TRUE(std::ranges::count(tags.kingTag, 18, &TagCount::count));  // one more for the first

    player.server().refuseOnce("Country@getKingList");
    practice::enthrone(player.server().world.player(player.realm("東萊").members.front().uid));
    tell(NewReign{});
    player.settle().frame();
    EXPECT_FALSE(player.sees("世人評價：勤於政事")) << "that was the emperor before";
}
