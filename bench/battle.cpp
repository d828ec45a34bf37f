#include <ctime>

#include "bench.h"
#include "core/Config.h"
#include "engine/Stage.h"
#include "game/battles/LayerBattle.h"
#include "game/store/config/ConfigData.h"

// A battle at its fullest: thirteen troops of fifteen, of whom one always shoots. The CPU time of all threads counts,
// as drawing without a graphics card runs in others.
namespace {
BattleLog fullField() {
    BattleLog log{.cityInfo = BattleLog::City{.hp = 1000}};
    auto& units = log.generalInfo;
    constexpr int bowmen = 2, places = 6;
    for (int pos = 1; pos <= places; ++pos) {
        units.atk.push_back({.id = pos, .gid = 10001, .pos = pos, .armynum = 1000, .armytype = bowmen});
        units.def.push_back({.id = places + pos, .gid = 10002, .pos = pos, .armynum = 1000, .armytype = bowmen});
    }
    auto& orders = log.roundInfo.emplace_back();
    for (int i = 0; i < 10'000; ++i) {
        const int shooter = i % (2 * places) + 1;
        auto& fight = orders.emplace_back().fight;
        fight.atk = BattleActorRecord{.id = shooter};
        fight.def = {{.id = (shooter + places - 1) % (2 * places) + 1, .hp = 1000 - i % 2 * 10}};
    }
    return log;
}

void battle(benchmark::State& state) {
    the<ConfigData>().initDataLocal();
    the<Config>().GAME_SCREEN_SIZE = Stage::design();
    auto& layer = the<LayerBattle>();
    Stage::scene().setSize(Stage::design());
    layer.create(Stage::scene());
    const auto log = fullField();
    const EffectFiles effects(log);
    for (size_t file = 0; file < effects.count(); ++file) effects.load(file);
    Field field(layer.ui, log);
    field.createCityInfo();
    for (const auto& [id, unit] : field.units) field.addGeneralView(id);
    layer.ui["node_loading"].hide();
    Replay replay(field);
    auto frame = [&, time = 0]() mutable {
        for (time += 33; time >= Replay::tickTime; time -= Replay::tickTime) replay.battleClock(Replay::tickTime);
        showPicture(.033f);
    };
    for (int i = 0; i < 60; ++i) frame();  // until arrows are in the air
    for (auto _ : state) {
        const auto before = std::clock();
        frame();
        state.SetIterationTime(double(std::clock() - before) / CLOCKS_PER_SEC);
    }
    layer.removeLayout();
}
BENCHMARK(battle)->Name("battle")->UseManualTime()->Iterations(100)->Unit(benchmark::kMillisecond);
}  // namespace
