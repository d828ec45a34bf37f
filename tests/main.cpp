#include <gmock/gmock.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <thread>

#include "engine/Files.h"
#include "engine/Stage.h"
#include "tests/OtherClient.h"

// The graphics driver keeps some memory to its end. It has to stay loaded, or the leak checker can't tell whose it is.
extern "C" {
int dlclose(void*) { return 0; }
const char* __lsan_default_suppressions() { return "leak:libEGL\nleak:libGL\nleak:_dri.so\nleak:libgallium\n"; }

// The leak checker guesses how large a library's thread-local variables are, and a wrong guess ends it: about one of
// 256 processes that log in. It finds what they hold without that. What was freed is kept for a while, to catch its
// late use: 256 MB in each process, if nothing is said.
const char* __asan_default_options() { return "intercept_tls_get_addr=0:quarantine_size_mb=32"; }
}

namespace {
// What a process that runs tests tells the one that waits for it, also when it crashes.
struct Report : testing::EmptyTestEventListener {
    char running[200] = "";
    int passed = 0, failed = 0;

    void OnTestStart(const testing::TestInfo& test) override {
        std::snprintf(running, sizeof running, "%s.%s", test.test_suite_name(), test.name());
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.failed())
            std::printf("%s:%d: %s\n%s\n", result.file_name() ? result.file_name() : "", result.line_number(), running,
                        result.message());
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        ++(test.result()->Passed() ? passed : failed);
        running[0] = 0;
    }
};

// A process without a test to run needs none of this.
struct Surroundings : testing::Environment {
    const std::string folder = std::filesystem::temp_directory_path() / ("tests" + std::to_string(getpid())) / "";

    void SetUp() override {
        Files::setWritable(folder);
        Files::searchFirst(Files::shipped() + "res/");
        const auto side = [](const char* name, int usual) {
            const auto* pixels = std::getenv(name);
            return pixels ? std::atoi(pixels) : usual;
        };
        Stage::open({.title = "tests",
                     .width = side("GAME_WIDTH", 1334),
                     .height = side("GAME_HEIGHT", 750),
                     .hidden = true,
                     .paints = false});
    }
    void TearDown() override {
        Stage::close();
        std::filesystem::remove_all(folder);
    }
};

void runTests(Report& report) {
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    delete listeners.Release(listeners.default_result_printer());
    listeners.Append(&report);
    testing::AddGlobalTestEnvironment(new Surroundings);
    if (RUN_ALL_TESTS() && report.failed == 0) report.failed = 1;  // outside of any test
    listeners.Release(&report);
}

// A test has started this process as its second client, and ends it.
[[noreturn]] void playBeside(char** words) {
    Surroundings().SetUp();
    OtherClient::play(words[2], words[3]);
}
}  // namespace

// Shares the tests out among as many processes as there are cores.
int main(int count, char** words) {
    testing::InitGoogleMock(&count, words);
    Files::setShipped(std::filesystem::canonical("/proc/self/exe").parent_path() / "package/");
    setenv("SDL_AUDIODRIVER", "dummy", false);
    if (count > 3 && words[1] == std::string("--beside")) playBeside(words);

    const unsigned processes = std::max(1u, std::thread::hardware_concurrency());
    std::vector<std::pair<pid_t, Report*>> shares;
    for (unsigned share = 0; share < processes; ++share) {
        auto* shared = mmap(nullptr, sizeof(Report), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        auto* report = new (shared) Report;
        if (const auto process = fork()) {
            shares.emplace_back(process, report);
            continue;
        }
        prctl(PR_SET_PDEATHSIG, SIGKILL);  // when the run is ended from outside
        setenv("GTEST_TOTAL_SHARDS", std::to_string(processes).c_str(), true);
        setenv("GTEST_SHARD_INDEX", std::to_string(share).c_str(), true);
        runTests(*report);
        return report->failed > 0;
    }

    int passed = 0, failed = 0;
    for (const auto& [process, report] : shares) {
        int status = 0;
        waitpid(process, &status, 0);
        const bool broken = status != 0 && report->failed == 0;
        if (broken) std::printf("%s ended its process\n", report->running[0] ? report->running : "leaving the tests");
        passed += report->passed;
        failed += report->failed + broken;
    }
    std::printf("%d passed, %d failed\n", passed, failed);
    return failed > 0;
}
