#include <gmock/gmock.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <map>
#include <thread>
#include <tuple>

#include "engine/Files.h"
#include "engine/Stage.h"
#include "tests/OtherClient.h"
#include "tests/notes.h"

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
// All processes take the next test from here, so that a long one keeps nobody waiting.
struct Progress {
    std::atomic<size_t> next = 0;
    std::atomic<int> passed = 0, failed = 0;
};

// What a process that runs tests tells the one that waits for it, also when it crashes.
struct Report : testing::EmptyTestEventListener {
    explicit Report(Progress& progress) : progress(progress) {}
    Progress& progress;
    char running[200] = "";

    void OnTestStart(const testing::TestInfo& test) override {
        std::snprintf(running, sizeof running, "%s.%s", test.test_suite_name(), test.name());
    }
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.failed())
            std::printf("%s:%d: %s\n%s\n", result.file_name() ? result.file_name() : "", result.line_number(), running,
                        result.message());
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        ++(test.result()->Passed() ? progress.passed : progress.failed);
        running[0] = 0;
    }
};

// A process without a test to run needs none of this.
struct Surroundings {
    const std::string folder = std::filesystem::temp_directory_path() / ("tests" + std::to_string(getpid())) / "";

    Surroundings() {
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
    ~Surroundings() {
        Stage::close();
        std::filesystem::remove_all(folder);
    }
};

// Those that match the pattern. Asked to run them no times, the library only chooses.
std::vector<std::string> chosenTests() {
    GTEST_FLAG_SET(repeat, 0);
    std::ignore = RUN_ALL_TESTS();
    GTEST_FLAG_SET(repeat, 1);
    std::vector<std::string> names;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i)
        for (int j = 0; j < all.GetTestSuite(i)->total_test_count(); ++j)
            if (const auto& test = *all.GetTestSuite(i)->GetTestInfo(j); test.should_run())
                names.push_back(std::string(test.test_suite_name()) + "." + test.name());
    return names;
}

void runTests(const std::vector<std::string>& names, Report& report) {
    testing::UnitTest::GetInstance()->listeners().Append(&report);
    Surroundings surroundings;
    for (size_t test; (test = report.progress.next++) < names.size();) {
        GTEST_FLAG_SET(filter, names[test]);
        std::ignore = RUN_ALL_TESTS();
    }
    testing::UnitTest::GetInstance()->listeners().Release(&report);
}

template <class T, class... Args>
T& shared(Args&&... args) {
    return *new (mmap(nullptr, sizeof(T), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) T(args...);
}

// A test has started this process as its second client, and ends it.
[[noreturn]] void playBeside(char** words) {
    const Surroundings here;
    OtherClient::play(words[2], words[3]);
}

// Shares the tests out among as many processes as there are cores.
void runAll(const std::vector<std::string>& names, Progress& progress) {
    progress.next = 0;
    std::map<pid_t, Report*> processes;
    while (processes.size() < std::min<size_t>(names.size(), std::max(1u, std::thread::hardware_concurrency()))) {
        auto& report = shared<Report>(progress);
        if (const auto process = fork()) {
            processes[process] = &report;
            continue;
        }
        prctl(PR_SET_PDEATHSIG, SIGKILL);  // when the run is ended from outside
        runTests(names, report);
        std::exit(0);
    }
    for (const auto& [process, report] : processes) {
        int status = 0;
        waitpid(process, &status, 0);
        if (status == 0) continue;
        std::printf("%s ended its process\n", report->running[0] ? report->running : "leaving the tests");
        ++progress.failed;
    }
}
}  // namespace

int main(int count, char** words) {
    testing::InitGoogleMock(&count, words);
    Files::setShipped(std::filesystem::canonical("/proc/self/exe").parent_path() / "package/");
    setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);  // what a process has told isn't lost with it
    if (count > 3 && words[1] == std::string("--beside")) playBeside(words);
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    delete listeners.Release(listeners.default_result_printer());

    auto names = chosenTests();
    if (GTEST_FLAG_GET(list_tests)) return 0;
    if (names.empty()) {
        std::printf("No test matches %s\n", GTEST_FLAG_GET(filter).c_str());
        return 1;
    }
    auto& progress = shared<Progress>();
    if (names.size() == 1)  // in this process, where a debugger sees it
        runTests(std::exchange(names, {}), shared<Report>(progress));
    const auto isLast = [](const std::string& name) { return name.starts_with("AtLast."); };
    std::vector<std::string> last;
    std::ranges::copy_if(names, std::back_inserter(last), isLast);
    std::erase_if(names, isLast);
    for (const auto& some : {names, last}) runAll(some, progress);
    forgetNotes();
    std::printf("%d passed, %d failed\n", progress.passed.load(), progress.failed.load());
    return progress.failed > 0;
}
