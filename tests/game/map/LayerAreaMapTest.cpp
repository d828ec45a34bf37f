#include "game/map/LayerAreaMap.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"

#include "core/Config.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "game/connection/push.h"
#include "game/store/records/AllianceRecord.h"
#include "practice/Army.h"
#include "tests/Match.h"
#include "tests/changes.h"

namespace {
// All that can be seen of a node and what is on it; what only moves is left out.
Json looks(const Node& node) {
    if (!node.visible()) return {};
    const auto at = node.position();
    Json seen{{"name", node.name()}, {"at", {at.x, at.y}}, {"turned", node.rotation()}};
    if (const auto* label = dynamic_cast<const Label*>(&node)) {
        const auto color = label->style().color;
        seen["text"] = {label->text(), color.r, color.g, color.b};
    }
    if (const auto* image = dynamic_cast<const Image*>(&node)) seen["picture"] = image->picture();
    if (const auto* bar = dynamic_cast<const LoadingBar*>(&node)) seen["filled"] = bar->percent();
    for (const auto& child : node.children())
        if (auto on = looks(*child); !on.is_null()) seen["on it"].push_back(std::move(on));
    return seen;
}

// A map on the stage, without the rest of a room's screen.
struct MapPlayer : Player {
    MapPlayer() { logIn(); }

    // With all that the server tells now.
    MapPlayer& open() {
        Stage::show(make<Node>());
        load(*this);
        settle();
        corner = &Stage::scene().add(make<Panel>(Size{220, 124}));
        map().create(Stage::scene().add(make<Node>()));
        map().showSmallMap(*corner);
        frame();
        return *this;
    }
    LayerAreaMap& map() { return the<LayerAreaMap>(); }
    Node& land() { return map().ui["node_map"]; }
    float scale() { return land().scale().x; }
    Vec middle() { return the<Config>().GAME_SCREEN_SIZE.middle(); }

    Json signs() {
        auto all = Json::object();
        for (const auto* part : {"node_city", "node_text", "node_atkflg"})
            for (const auto& child : map().ui.get<Node>(part).children()) {
                child->show();  // also where the player isn't looking
                if (const auto seen = looks(*child); !seen.is_null()) all[part][seen["at"].dump()].push_back(seen);
            }
        return all;
    }
    std::string smallMap() {
        map().centerToCity(map().cities().begin()->first);
        map().view->hide();
        const auto file = Files::writable() + "small.png";
        Stage::capture(file);
        map().view->show();
        return Files::read(file).value_or("");
    }

    Panel* corner = nullptr;
};

// A battle for nothing but cities: the player's own, a rival's and nobody's.
struct Duel : MapPlayer {
    explicit Duel(int mode = GameMode::NORMAL) : match(server().world, mode, 1) { open(); }
    Match match;
};
}  // namespace

TEST(Map, AfterAnyEventsItShowsWhatANewOneWould) {
    for (const int mode : {GameMode::NORMAL, GameMode::EMPEROR, GameMode::LYC})
        for (const unsigned seed : {1, 2, 3}) {
            SCOPED_TRACE("mode " + std::to_string(mode) + ", seed " + std::to_string(seed));
            MapPlayer player;
            Match match(player.server().world, mode, seed);
            player.open();
            for (int i = 0; i < 500; ++i) match.anEvent();
            player.settle();
            const auto told = player.signs();
            const auto small = player.smallMap();
            player.open();
            EXPECT_EQ(changes(told, player.signs()), Json::array());
            EXPECT_TRUE(small == player.smallMap()) << "the small map";
        }
}

TEST(Map, CountsAnAllysSoldiersOnceThoughHisGeneralsWereUnknown) {
    MapPlayer player;
    Match match(player.server().world, GameMode::NORMAL, 1);
    auto& room = player.room();
    auto& ally = *room.players().back();
    practice::update(room, {.id = 1, .owner = player.me().uid, .other = ally.uid, .state = 1});
    auto general = ally.the<practice::Army>().generals.begin()->second;
    for (const auto& [cid, city] : room.the<practice::RoomMap>().cities)
        if (city.uid == ally.uid) general.cid = cid;
    const auto lead = [&](int soldiers) {
        general.armynum = soldiers;
        practice::update(ally, general);
        player.settle();
    };
    lead(300);
    player.server().refuseOnce("General@getUserGenerals");
    player.open();
    lead(400);
    const auto told = player.signs();
    player.open();
    EXPECT_EQ(changes(told, player.signs()), Json::array());
}

TEST(Map, AFlickCarriesItAsFarAtAnyFrameRate) {
    std::vector<Vec> ways;
    for (const int frames : {30, 60, 144}) {
        Duel player;
        player.map().centerToCity(10037);
        const auto step = [&] {
            Clock::step(1. / frames);
            Stage::frame(1 / float(frames));
        };
        const Vec from = player.middle(), speed{-900, 400};  // a second
        player.press(from);
        for (int i = 1; i <= frames / 5; ++i) {
            player.move(from + speed * (float(i) / float(frames)));
            step();
        }
        const auto released = player.land().position();
        player.release();
        for (int i = 0; i < frames * 2; ++i) step();
        ways.push_back(player.land().position() - released);
    }
    EXPECT_LT(ways[0].x, -150);
    EXPECT_GT(ways[0].y, 60);
    for (const auto way : ways) EXPECT_LT((way - ways[0]).length(), ways[0].length() * .02f);
}

TEST(Map, ComesBackALittleFromAnEdge) {
    Duel player;
    player.map().centerToCity(10001);  // in the west
    EXPECT_EQ(player.land().position().x, 0);
    player.drag(player.middle(), player.middle() + Vec{300, 0}, .2f).wait(2);
    EXPECT_LT(player.land().position().x, -20);
    EXPECT_GT(player.land().position().x, -150);
}

TEST(Map, IsWholeInTheNorthWhenThePlayerComesBackToIt) {
    Duel player;
    player.map().centreOn({2400, 2700});
    player.map().rest();
    const auto& sheets = player.map().ui.get<Node>("node_land").children().front()->children();
    const auto screen = the<Config>().GAME_SCREEN_SIZE;
    const auto isMissing = [&](const auto& sheet) {
        const auto* image = dynamic_cast<const Image*>(sheet.get());
        const auto area = sheet->toScene().bounds(sheet->box());
        return image && image->picture().empty() && area.meets({0, 0, screen.width, screen.height});
    };
    EXPECT_TRUE(std::ranges::none_of(sheets, isMissing));
}

TEST(Map, RestsWhenNothingMoves) {
    Duel player;
    player.map().ui.get<Node>("node_cloud").hide();
    player.map().centerToCity(10037);
    player.drag(player.middle(), player.middle() + Vec{200, 0}).wait(2);
    Node::changed = false;
    player.wait(1);
    EXPECT_FALSE(Node::changed);
}

TEST(Map, ZoomsAroundTheFingersAndAlwaysCoversTheScreen) {
    Duel player;
    player.map().centerToCity(10037);
    const Vec around = player.middle() + Vec{150, 80};
    const auto under = [&] { return player.land().fromScene(around); };
    const auto before = under();
    EXPECT_EQ(player.scale(), 1);
    player.pinch(around, 400, 280);
    EXPECT_NEAR(player.scale(), .7f, .02f);
    EXPECT_LT((under() - before).length(), 3);
    EXPECT_TRUE(player.map().ui.get<Node>("node_text").visible());

    for (int i = 0; i < 3; ++i) player.pinch(around, 400, 100);
    constexpr float north = 150;  // more land, above the map
    const auto corner = player.land().toScene({0, 0}), far = player.land().toScene({4800, 2700 + north});
    const auto screen = the<Config>().GAME_SCREEN_SIZE;
    EXPECT_NEAR(player.scale(), std::max(screen.width / 4800, screen.height / 2700), .001f);
    EXPECT_LE(corner.x, .01f);
    EXPECT_LE(corner.y, .01f);
    EXPECT_GE(far.x, screen.width - .01f);
    EXPECT_GE(far.y, screen.height - .01f);
    EXPECT_FALSE(player.map().ui.get<Node>("node_text").visible()) << "nobody could read it";

    for (int i = 0; i < 3; ++i) player.pinch(around, 100, 400);
    EXPECT_EQ(player.scale(), 1);
}

TEST(Map, ATapChoosesACityAndADragDoesNot) {
    Duel player;
    player.map().centerToCity(10037);
    const auto at = player.land().toScene(player.map().cities().at(10037).place());
    player.tapAt(at + Vec{89, 0});
    EXPECT_EQ(player.map().selectCity, 10037);
    player.tapAt(at + Vec{91, 0});
    EXPECT_EQ(player.map().selectCity, 0);
    player.drag(at, at + Vec{9, 9});
    EXPECT_EQ(player.map().selectCity, 10037) << "the finger has slipped a little";
    player.drag(at, at + Vec{11, 0});
    EXPECT_EQ(player.map().selectCity, 0);
}

TEST(Map, FollowsTheFirstFingerAloneDuringTheTutorial) {
    Duel player;
    the<RoleState>().uinfo.guideStep = 15;
    player.map().centerToCity(10037);
    const auto from = player.land().position();
    player.press(player.middle(), 0).frame().press(player.middle() + Vec{100, 0}, 1).frame();
    player.move(player.middle() - Vec{50, 0}, 0).move(player.middle() + Vec{300, 0}, 1).frame();
    EXPECT_NEAR(player.land().position().x, from.x - 50, 1);
    EXPECT_EQ(player.scale(), 1);
    player.release(0).release(1).frame();
}

TEST(Map, APromotionShowsTheWoundedAtOnce) {
    Duel player;
    const auto seen = [&] {
        int bars = 0;
        for (const auto& marker : player.map().ui.get<Node>("node_text").children())
            bars += Ui(*marker)["sp_soldierPbBg"].visible() && Ui(*marker)["sp_hurtPb"].visible();
        return bars;
    };
    handlePush("Role@office", {{"office", 6}, {"point", 0}});
    EXPECT_EQ(seen(), 0);
    handlePush("Role@office", {{"office", 7}, {"point", 0}});
    EXPECT_GT(seen(), 0);
}

TEST(Map, AGarrisonIsShownOnlyToThoseWhoMayKnowIt) {
    Duel player;
    const auto& user = the<RoleState>();
    const auto push = [&](int cid, const Json& changed) {
        auto city = changed;
        city["cid"] = cid;
        city["rid"] = user.uinfo.rid;
        handlePush("Map@upCity", city);
    };
    const auto bars = [&](int cid) {
        const auto& place = player.map().cities().at(cid).config_city;
        for (const auto& marker : player.map().ui.get<Node>("node_text").children())
            if (marker->position() == Vec{float(place.x), float(place.y)}) {
                const Ui signs(*marker);
                if (!signs["sp_soldierPbBg"].visible()) return std::string("hidden");
                const auto share = std::to_string(int(signs.bar("sp_soldierPb").percent()));
                return signs.label("sp_soldierPbName").text() + ", " + share + "%";
            }
        return std::string("missing");
    };
    const int mine = 10001, theirs = 10002;
    push(mine, {{"uid", user.uinfo.uid}, {"battleId", 0}});
    handlePush("Map@roleCity", {{"cid", mine}, {"rid", user.uinfo.rid}, {"uid", user.uinfo.uid}, {"reserve", 1500000}});
    push(theirs, {{"uid", 999999}, {"battleId", 0}});
    EXPECT_EQ(bars(mine), "15000, 50%");
    EXPECT_EQ(bars(theirs), "hidden");

    const Json scout{
        {"id", 5}, {"rid", user.uinfo.rid}, {"tarcid", theirs}, {"general", "10001,500,12"}, {"reserve", 1250}};
    handlePush("Map@detect", scout);
    EXPECT_EQ(bars(theirs), "12, 0%");
    handlePush("Map@outDetect", scout);
    EXPECT_EQ(bars(theirs), "hidden");
    auto last = scout;
    last["endTs"] = player.server().world.now() + 2;
    handlePush("Map@detect", last);
    EXPECT_EQ(bars(theirs), "12, 0%");
    player.wait(4);
    EXPECT_EQ(bars(theirs), "hidden") << "the server may say it late";

    the<RoomState>().roomInfo.type = 99;  // a room without a limit
    push(mine, {{"uid", user.uinfo.uid}});
    EXPECT_EQ(bars(mine), "15000, 0%");
    push(mine, {{"uid", user.uinfo.uid}, {"battleId", 7}});
    EXPECT_EQ(bars(mine), "hidden") << "nobody counts while they fight";
}
