#include "engine/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "engine/Settings.h"

namespace {
std::string folder(const std::string& name) {
    const auto path = Files::writable() + name + "/";
    Files::remove(path);
    Files::makeFolder(path);
    return path;
}
}  // namespace

TEST(Files, AreFoundInTheFolderThatWasPutFirst) {
    const auto shipped = folder("shipped"), patch = folder("patch");
    Files::write(shipped + "tips.txt", "old");
    Files::searchFirst(shipped);
    Files::searchFirst(patch);
    EXPECT_EQ(Files::read("tips.txt"), "old");
    Files::write(patch + "tips.txt", "new");
    EXPECT_EQ(Files::read("tips.txt"), "new");
    Files::searchFirst(shipped);
    EXPECT_EQ(Files::read("tips.txt"), "old");
    Files::remove(shipped);
    EXPECT_EQ(Files::read("tips.txt"), "new");
    Files::remove(patch);
    EXPECT_EQ(Files::read("tips.txt"), std::nullopt);
}

TEST(Files, ChangedFromOutsideAreSeenAfterAPurge) {
    const auto path = folder("patch");
    Files::searchFirst(path);
    EXPECT_EQ(Files::find("late.txt"), "");
    std::filesystem::create_directory(path + "late.txt");
    Files::purge();
    EXPECT_EQ(Files::find("late.txt"), path + "late.txt");
}

TEST(Files, LieInTheirFolderWithOrWithoutASlashAtItsEnd) {
    const auto usual = Files::writable();
    Files::setWritable(usual + "home");
    EXPECT_EQ(Files::writable(), usual + "home/");
    Files::setWritable(usual);
    EXPECT_EQ(Files::writable(), usual);
}

TEST(Files, FailWithoutHarm) {
    EXPECT_FALSE(Files::write("/no/such/folder/file", "text"));
    EXPECT_FALSE(Files::copy("/no/such/file", Files::writable() + "copy"));
    EXPECT_FALSE(Files::exists(Files::writable() + "copy"));
    EXPECT_EQ(Files::read(""), std::nullopt);
    EXPECT_EQ(Files::read(Files::writable()), std::nullopt);
    Files::remove("/no/such/file");
}

TEST(Settings, AreEmptyOrZeroUntilTheyAreSet) {
    Settings::set("music", 0);
    Settings::set("name", "諸葛亮 \"臥龍\"\n");
    Settings::reload();
    EXPECT_EQ(Settings::text("music"), "0");
    EXPECT_EQ(Settings::text("name"), "諸葛亮 \"臥龍\"\n");
    EXPECT_EQ(Settings::text("never set"), "");
    EXPECT_EQ(Settings::number("never set"), 0);
    EXPECT_EQ(Settings::number("name"), 0);
}

// Phones end programs without a word, in the middle of anything.
TEST(Settings, SurviveAKillAtAnyMoment) {
    const std::string large(100'000, 'x');
    Settings::set("kept", large);
    for (int round = 0; round < 20; ++round) {
        const auto writer = fork();
        if (writer == 0)
            for (int i = 0;; ++i) Settings::set("counter", i);
        usleep(useconds_t(3000 + 371 * round));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        Settings::reload();
        ASSERT_EQ(Settings::text("kept"), large);
    }
}
