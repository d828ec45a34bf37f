#include <gmock/gmock.h>

#include <cstdio>
#include <filesystem>

#include "engine/Files.h"
#include "engine/Stage.h"

// The graphics driver keeps some memory to its end. It has to stay loaded, or the leak checker can't tell whose it is.
extern "C" {
int dlclose(void*) { return 0; }
const char* __lsan_default_suppressions() { return "leak:libEGL\nleak:libGL\nleak:_dri.so\nleak:libgallium\n"; }
}

int main(int count, char** words) {
    testing::InitGoogleMock(&count, words);
    const auto folder = std::filesystem::temp_directory_path() / ("tests" + std::to_string(getpid()));
    Files::setWritable(folder.string() + "/");
    Files::setShipped(std::filesystem::absolute(words[0]).parent_path() / "package/");
    Files::searchFirst(Files::shipped() + "res/");
    Stage::open({.title = "tests", .hidden = true});
    const int failed = RUN_ALL_TESTS();
    Stage::close();
    std::filesystem::remove_all(folder);
    const auto& all = *testing::UnitTest::GetInstance();
    std::printf("%d passed, %d failed\n", all.successful_test_count(), all.failed_test_count());
    return failed;
}
