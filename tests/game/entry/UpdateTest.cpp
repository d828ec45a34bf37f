#include "engine/Files.h"
#include "engine/Settings.h"
#include "game/entry/Patch.h"
#include "game/entry/ViewUpdate.h"
#include "game/scene/SceneMain.h"
#include "game/start.h"
#include "practice/pack.h"
#include "tests/Player.h"

namespace {
std::string installed(const std::string& path) {
    return Files::read(Files::writable() + "patch/" + path).value_or("-");
}

// A store's client whose gateway offers patches.
struct Updating {
    Player player{"googleplay"};

    Json offer(int version, const std::string& package) {
        const auto path = "/patch" + std::to_string(version);
        player.server().gateway.files[path] = package;
        return {{"patch_url", player.server().gateway.address() + path},
                {"patch_size", package.size()},
                {"res_version", version}};
    }
    void start(Json patches) {
        player.server().gateway.update = {1, nullptr, std::move(patches)};
        the<SceneMain>().showView<ViewUpdate>();
        player.wait(5.5f).waitFor("btn_yes").tap("btn_yes");
    }
};

std::string patch(int version, const std::string& path, const std::string& content) {
    return practice::pack({version, {{path, content}}});
}
}  // namespace

TEST(Updates, PatchesAreInstalledOneAfterTheOtherAndTheGameStartsInThem) {
    Updating game;
    const auto* before = &the<SceneMain>();
    game.start({game.offer(1312, patch(1312, "res/a.txt", "old")), game.offer(1313, patch(1313, "res/a.txt", "new"))});
    game.player.waitUntil([&] { return Settings::number("res_version") == 1313; }, "the second patch");
    game.player.waitUntil([&] { return &the<SceneMain>() != before || the<SceneMain>().shows<ViewUpdate>(); },
                          "a restart");
    EXPECT_EQ(installed("res/a.txt"), "new");
    EXPECT_EQ(Files::read("a.txt"), "new");
}

TEST(Updates, NothingOfAPatchIsInstalledThatIsntWholeSignedAndExpected) {
    const auto good = patch(1312, "res/a.txt", "content");
    auto changed = good, cut = good.substr(0, good.size() - 3);
    changed.back() ^= 1;
    struct Case {
        const char* what;
        std::string package;
        int offered = 1312;
    };
    const Case cases[] = {
        {"changed", changed},
        {"cut", cut},
        {"empty", ""},
        {"another than the one offered", patch(1311, "res/a.txt", "content")},
        {"an old one", patch(1300, "res/a.txt", "content"), 1300},
        {"another signer's", practice::pack({1312, {{"res/a.txt", "content"}}}, std::string(64, '1'))},
        {"one that leaves its folder", patch(1312, "../settings.json", "{}")},
        {"one with a path of its own", patch(1312, "/tmp/a.txt", "content")},
        {"the folder itself", patch(1312, "res/..", "content")},
        {"a folder in the way", practice::pack({1312, {{"res/a.txt", "content"}, {"res/db", "content"}}})}};
    for (const auto& [what, package, offered] : cases) {
        SCOPED_TRACE(what);
        Updating game;
        Files::makeFolder(Files::writable() + "patch/res/db");
        game.start(Json::array({game.offer(offered, package)}));
        game.player.waitFor("btn_no");  // whether to try again
        EXPECT_EQ(installed("res/a.txt"), "-");
        EXPECT_EQ(Settings::number("res_version"), 1311);
        game.player.tap("btn_no").wait(.1f);
        EXPECT_FALSE(the<SceneMain>().shows<ViewUpdate>());
    }
}

TEST(Updates, APatchMayDifferFromItsAnnouncedSizeButNotRunOnForEver) {
    for (const auto& [size, takes] : {std::pair{3'000'000, true}, {1000, false}}) {
        SCOPED_TRACE(size);
        Updating game;
        auto offer = game.offer(1312, patch(1312, "res/a.txt", std::string(2'900'000, 'a')));
        offer["patch_size"] = size;
        game.start(Json::array({offer}));
        game.player.waitUntil([&] { return game.player.sees("btn_no") || Settings::number("res_version") == 1312; },
                              "the end");
        EXPECT_EQ(Settings::number("res_version") == 1312, takes);
    }
}

TEST(Updates, APatchedLayoutCantLockItsScreen) {
    const auto shipped = Files::read("resources/layout/ViewUpdate.csb").value_or("");
    const auto end = shipped.rfind("</");
    const std::pair<const char*, std::string> layouts[] = {
        {"a button of tomorrow", shipped.substr(0, end) + R"(<Button name="btn_tomorrow"/>)" + shipped.substr(end)},
        {"damaged", shipped.substr(0, end / 2)}};
    for (const auto& [what, layout] : layouts) {
        SCOPED_TRACE(what);
        Updating game;
        Files::makeFolder(Files::writable() + "patch/res/resources/layout");
        Files::write(Files::writable() + "patch/res/resources/layout/ViewUpdate.csb", layout);
        startNewGame();
        game.player.wait(2);
        EXPECT_TRUE(the<SceneMain>().shows<ViewUpdate>());
    }
}

TEST(Updates, AMessageInsteadOfPatchesHoldsNobodyUp) {
    for (const auto* answer : {R"([2,"暫停服務"])", "[7]"}) {
        Player player("googleplay");
        player.server().gateway.answerNext({200, answer});
        player.wait(5.5f);
        if (player.sees("btn_yes")) player.tap("btn_yes");
        player.wait(.2f);
        EXPECT_FALSE(the<SceneMain>().shows<ViewUpdate>()) << answer;
    }
}

TEST(Updates, AnInstallationThatWasKilledIsFinishedAtTheNextStart) {
    Updating game;
    Files::write(Files::writable() + "patch.pending",
                 practice::pack({1320, {{"res/a.txt", "new"}, {"res/b.txt", "new"}}}));
    Files::makeFolder(Files::writable() + "patch/res");
    Files::write(Files::writable() + "patch/res/a.txt", "new");  // as far as it came
    finishInstallation();
    EXPECT_EQ(installed("res/b.txt"), "new");
    EXPECT_EQ(Settings::number("res_version"), 1320);
    EXPECT_FALSE(Files::exists(Files::writable() + "patch.pending"));
}

TEST(Updates, AnAppOfAnotherVersionStartsWithoutTheOldPatches) {
    Updating game;
    Settings::set("apk_version", "1.2.0");
    Settings::set("res_version", 1400);
    Files::makeFolder(Files::writable() + "patch/res/resources/layout");
    Files::write(Files::writable() + "patch/res/resources/layout/ViewUpdate.csb", "made for the app before");
    startNewGame();
    game.player.wait(.2f);
    EXPECT_TRUE(the<SceneMain>().shows<ViewUpdate>());
    EXPECT_EQ(installed("res/resources/layout/ViewUpdate.csb"), "-");
    EXPECT_EQ(Settings::number("res_version"), 1311);
}
