#include "core/Config.h"
#include "core/text.h"
#include "engine/Files.h"
#include "game/store/config/ConfigData.h"

#include "bench.h"

// What every loading sequence waits for: all tables from the encrypted file, translated and found by their keys.
static void load(benchmark::State& state) {
    the<Config>().DOWNLOAD_PATH = Files::writable();
    setLang("ja_jp");
    for (auto _ : state) the<ConfigData>().initDataLocal();
}
BENCHMARK(load)->Name("tables")->Unit(benchmark::kMillisecond);
