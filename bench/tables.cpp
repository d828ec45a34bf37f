#include <benchmark/benchmark.h>

#include "core/Config.h"
#include "core/text.h"
#include "engine/Files.h"
#include "game/ConfigData.h"

// What every loading sequence waits for: all tables from the encrypted file, translated and sorted by their keys.
static void LoadAllTables(benchmark::State& state) {
    the<Config>().DOWNLOAD_PATH = Files::writable();
    setLang("ja_jp");
    for (auto _ : state) the<ConfigData>().initDataLocal();
}
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond);
