#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/Files.h"

int main(int count, char** words) {
    const auto folder = std::filesystem::temp_directory_path() / ("bench" + std::to_string(getpid()));
    Files::setWritable(folder.string() + "/");
    Files::setShipped(std::filesystem::path(words[0]).parent_path() / "package/");
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
    std::filesystem::remove_all(folder);
}
