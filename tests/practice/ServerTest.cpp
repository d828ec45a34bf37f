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
