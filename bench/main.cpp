#include <SDL2/SDL.h>
#include <sys/resource.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

#include "bench.h"
#include "engine/Canvas.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "engine/Timers.h"
#include "game/start.h"
#include "processes.h"

void finishDrawing() {
    const SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(Canvas::device(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, 4);
}

void showPicture(float elapsed) {
    do Stage::frame(elapsed);
    while (Stage::late());
}

double threadSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void measure(benchmark::State& state, const std::function<void()>& work) {
    for (auto _ : state) {
        const double before = threadSeconds();
        work();
        state.SetIterationTime(threadSeconds() - before);
    }
}

namespace {
constexpr float settled = 8, watched = 5;  // seconds: the title has been written by then

struct Use {
    double cores, megabytes;
};

double processorSeconds() {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    const auto seconds = [](const timeval& time) { return double(time.tv_sec) + double(time.tv_usec) / 1e6; };
    return seconds(used.ru_utime) + seconds(used.ru_stime);
}

void tellUse(double processorSecondsBefore) {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    std::cout << (processorSeconds() - processorSecondsBefore) / watched << ' '
              << double(resident * sysconf(_SC_PAGESIZE)) / 1e6 << std::endl;
}

void showFirstPicture() {
    Stage::open({.title = "bench", .hidden = true});
    startGame();
    showPicture(0);
}

void watch() {
    double before = 0;
    Timers::once(settled, [&] { before = processorSeconds(); });
    Timers::once(settled + watched, [] { Stage::quit(); });
    Stage::run();
    tellUse(before);
}

void watchStillScreen() {
    showFirstPicture();
    watch();
}

template <pid_t (*open)()>
void watchScreen() {
    const auto server = open();
    watch();
    kill(server, SIGKILL);
}

void watchGenerals() {
    const auto server = openLobby();
    std::cout << slowestFrameOfGenerals() << std::endl;
    kill(server, SIGKILL);
}

void watchChat() {
    const auto server = openLobby();
    const auto costs = costsOfChat();
    std::cout << costs.closed << ' ' << costs.open << std::endl;
    kill(server, SIGKILL);
}

void openBareWindow() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_Init(SDL_INIT_VIDEO);
    auto* window = SDL_CreateWindow("bare", 0, 0, 1334, 750, 0);
    auto* device = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    SDL_RenderClear(device);
    SDL_RenderPresent(device);
}

void watchBareWindow() {
    openBareWindow();
    const double before = processorSeconds();
    for (int frame = 0; frame < int(watched * 30); ++frame) {
        for (SDL_Event event; SDL_PollEvent(&event);) continue;
        SDL_Delay(33);
    }
    tellUse(before);
}

// What has to be measured from a process's first moment runs in one of its own.
const std::map<std::string, void (*)()> processes = {{"first-picture", showFirstPicture},
                                                     {"bare-start", openBareWindow},
                                                     {"still-screen", watchStillScreen},
                                                     {"ten-rooms", watchScreen<openTenRooms>},
                                                     {"ways", timeTheWays},
                                                     {"lobby", watchScreen<openLobby>},
                                                     {"generals", watchGenerals},
                                                     {"chat", watchChat},
                                                     {"city", watchScreen<openCity>},
                                                     {"left-city", watchScreen<leaveCity>},
                                                     {"bare-window", watchBareWindow}};

std::string resultOf(const std::string& process) {
    const auto self = std::filesystem::read_symlink("/proc/self/exe").string();
    const std::unique_ptr<FILE, int (*)(FILE*)> pipe(popen((self + " " + process).c_str(), "r"), pclose);
    std::string result(200, ' ');
    result.resize(fread(result.data(), 1, result.size(), pipe.get()));
    return result;
}

Use useOf(const std::string& process) {
    Use use{};
    std::istringstream(resultOf(process)) >> use.cores >> use.megabytes;
    return use;
}

double secondsOf(const std::string& process) {
    double best = 99;
    for (int i = 0; i < 5; ++i) {
        const auto start = std::chrono::steady_clock::now();
        resultOf(process);
        best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
    return best;
}

// Keeps the middle one of each benchmark's times.
struct Medians : benchmark::BenchmarkReporter {
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const auto& run : runs)
            if (run.aggregate_name == "median") milliseconds[run.run_name.function_name] = run.GetAdjustedRealTime();
    }
    std::map<std::string, double> milliseconds;
};

void line(const std::string& what, double value, const std::string& unit, double atMost) {
    if (!(value > 0)) return;  // it was left out by a filter
    std::printf("%-46s %7.2f %-7s at most %g%s\n", what.c_str(), value, unit.c_str(), atMost,
                value > atMost ? "   MISSED" : "");
}
}  // namespace

int main(int count, char** words) {
    const auto folder = std::filesystem::temp_directory_path() / ("bench" + std::to_string(getpid()));
    Files::setWritable(folder.string() + "/");
    Files::setShipped(std::filesystem::absolute(words[0]).parent_path() / "package/");
    Files::searchFirst(Files::shipped() + "res/");
    if (const auto part = processes.find(count > 1 ? words[1] : ""); part != processes.end()) {
        part->second();
        std::filesystem::remove_all(folder);
        std::_Exit(0);
    }

    // Taken in turns, so that a busy moment of the machine meets both sides of a comparison.
    std::string options[] = {"--benchmark_repetitions=15", "--benchmark_enable_random_interleaving",
                             "--benchmark_min_time=0.05"};
    std::vector<char*> given(words, words + count);
    for (auto& option : options) given.insert(given.begin() + 1, option.data());
    count = int(given.size());
    benchmark::Initialize(&count, given.data());
    Medians medians;
    Stage::open({.title = "bench", .hidden = true});
    benchmark::RunSpecifiedBenchmarks(&medians);
    Stage::close();
    std::filesystem::remove_all(folder);
    auto& time = medians.milliseconds;
    line("2,000 sprites, to the bare loop", time["sprites"] / time["sprites, bare"], "times", 1.5);
    line("1,000 labels, to their bare pictures", time["labels"] / time["labels, bare"], "times", 1.25);
    line("a map in motion, to its bare pictures", time["map"] / time["map, bare"], "times", 1.5);
    line("300 marches on all cities, to a third of them", time["marches"] / time["marches, few cities"], "times", 1.25);
    line("a frame of a battle at its fullest", time["battle"], "ms", 33);
    line("a layout of 200 widgets", time["layout"], "ms", 2);
    line("loading all tables", time["tables"], "ms", 50);
    line("100 calls, to the bare work on their JSON", time["calls"] / time["calls, bare"], "times", 2);
    line("first picture, after a bare window's", secondsOf("first-picture") - secondsOf("bare-start"), "s", .1);
    std::istringstream ways(resultOf("ways"));
    for (const auto* way :
         {"from the login to the lobby", "from the lobby to a map", "into a city", "out of a city", "across the map"}) {
        double seconds = 0, slowestFrame = 0;
        ways >> seconds >> slowestFrame;
        line(way, seconds, "s", way == std::string("across the map") ? 9 : 1);
        line("    its slowest frame", slowestFrame, "ms", 33);
    }
    line("the slowest frame among 200 generals", std::stod(resultOf("generals")), "ms", 50);
    ChatCosts chat{};
    std::istringstream(resultOf("chat")) >> chat.closed >> chat.open;
    line("processor of a closed chat, 500 lines a minute", chat.closed, "cores", .01);
    line("the slowest frame of an open one", chat.open, "ms", 33);
    const auto still = useOf("still-screen"), bare = useOf("bare-window");
    line("processor of a still screen", still.cores, "cores", .1);
    line("processor of the lobby at rest", useOf("lobby").cores, "cores", .1);
    line("processor of a city with 180 soldiers", useOf("city").cores, "cores", .5);
    const auto map = useOf("left-city");
    line("processor of the map after that", map.cores, "cores", .1);
    line("memory of a still screen above a bare window", still.megabytes - bare.megabytes, "MB", 60);
    line("memory of the map above a bare window", map.megabytes - bare.megabytes, "MB", 70);
    line("what it grows by in ten rooms", useOf("ten-rooms").megabytes - map.megabytes, "MB", 30);
}
