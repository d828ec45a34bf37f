#include "game/store/records/lords.h"
#include "practice/Server.h"

#include <gtest/gtest.h>

#include <filesystem>

TEST(PracticeServer, WritesItsWorldAsSoonAsThereIsRoomForIt) {
    constexpr int pause = 30;
    const auto folder = std::filesystem::temp_directory_path() / ("full" + std::to_string(getpid()));
    const auto file = folder / "world.json";
    practice::Server server(file.string());
    server.ask(server.world.addPlayer(), {"Role@create", "安", 1, 1});
    const auto isWritten = [&] {
        server.world.ahead += double(pause - server.world.now() % pause);
        server.advance();
        return std::filesystem::exists(file);
    };
    EXPECT_FALSE(isWritten());
    std::filesystem::create_directory(folder);
    EXPECT_TRUE(isWritten());
    std::filesystem::remove_all(folder);
}

TEST(PracticeServer, LiftsLordsOfAKeptWorldToTheLevelThatTheyHaveEarned) {
    const auto file = std::filesystem::temp_directory_path() / ("kept" + std::to_string(getpid()) + ".json");
    int64_t uid = 0;
    {
        practice::Server before(file.string());
        auto& lord = before.world.addPlayer();
        uid = lord.uid;
        lord.role() = {.uid = uid, .level = 18, .exp = 100'900, .force = 1, .office = 3};
    }
    practice::Server after(file.string());
    EXPECT_EQ(after.world.player(uid).role().level, 20) << "as far as his office lets him rise";
    std::filesystem::remove(file);
}

TEST(PracticeServer, FindsItsWorldAgainFromTheFolderWhereItWasStarted) {
    const auto file = std::filesystem::temp_directory_path() / ("near" + std::to_string(getpid()) + ".json");
    const auto fromHere = std::filesystem::relative(file).string();
    const auto uid = practice::Server(fromHere).world.addPlayer().uid;
    EXPECT_TRUE(practice::Server(fromHere).world.players.contains(uid));
    std::filesystem::remove(file);
}
