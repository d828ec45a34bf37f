#include <SDL2/SDL.h>

#include <algorithm>
#include <random>

#include "bench.h"
#include "core/Config.h"
#include "engine/Canvas.h"
#include "engine/Clock.h"
#include "engine/Stage.h"
#include "game/map/LayerAreaMap.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/GameMode.h"

// The map of a room with 94 cities and 300 marches under its clouds, while a player moves and zooms it, beside the bare
// drawing of what stands on it then, as finished pictures.
namespace {
constexpr int lords = 12, marches = 300;
constexpr size_t allCities = 94;

// The marches are between the first cities.
void fillRoom(size_t cityCount = allCities, size_t onRoads = allCities) {
    the<Config>().fitScreen({1334, 750});
    auto& config = the<ConfigData>();
    config.initDataLocal();
    the<RoleState>().uinfo = from<RoleRecord>({{"uid", 1}, {"rid", 1}, {"camp", 1}, {"mode", GameMode::NORMAL}});
    the<RoomState>().roomInfo.type = 1;
    auto roles = Json::array(), cities = Json::array(), teams = Json::array();
    for (int uid = 1; uid <= lords; ++uid)
        roles.push_back({{"uid", uid}, {"uname", "軍團" + std::to_string(uid)}, {"color", uid}});
    std::mt19937 random(1);
    std::vector<const CfgCity*> all;
    for (const auto& [cid, city] : config.data.cfg_city) {
        if (all.size() == cityCount) break;
        all.push_back(&city);
        cities.push_back({{"cid", cid}, {"rid", 1}, {"uid", 1 + random() % lords}, {"level", 1 + random() % 3}});
    }
    all.resize(onRoads);
    random.seed(2);
    const auto now = int64_t(Clock::now());
    while (teams.size() < marches) {
        const auto& start = *all[random() % all.size()];
        const auto target = start.relation[random() % start.relation.size()], uid = int(1 + random() % lords);
        if (std::ranges::find(all, target, &CfgCity::cid) == all.end()) continue;
        teams.push_back({{"id", teams.size() + 1},
                         {"rid", 1},
                         {"uid", uid},
                         {"cid", start.cid},
                         {"tarcid", target},
                         {"sts", now},
                         {"ets", now + 100'000}});
    }
    the<Lords>().initRolesInfo(roles);
    the<Cities>().initCitysInfo(cities);
    the<Roads>().initRoomTeams(teams);
}

LayerAreaMap& map() {
    auto& layer = the<LayerAreaMap>();
    layer.removeLayout();
    Stage::show(make<Node>());
    Stage::scene().setSize(Stage::design());
    layer.create(Stage::scene());
    return layer;
}

// A finger wanders about the map while another one zooms it.
void play(LayerAreaMap& layer, int frame) {
    auto& ground = layer.ui["node_map"];
    const float turn = float(frame) * .05f;
    const Vec middle{667, 375}, by{std::cos(turn) * 40, std::sin(turn * .7f) * 25};
    Finger finger{0, middle, middle, middle + by};
    ground.touch(Touch::moved, finger);
    ground.zoom(std::sin(turn) > 0 ? 1.02f : 1 / 1.02f, middle);
}

void throughTheLayer(benchmark::State& state) {
    fillRoom();
    auto& layer = map();
    showPicture();  // it stands before it moves
    int frame = 0;
    measure(state, [&] {
        play(layer, frame++);
        showPicture();
    });
    Stage::show(make<Node>());
}
BENCHMARK(throughTheLayer)->Name("map")->UseManualTime();

// What a second of all the marches costs while the map rests: it must not matter how many cities there are.
void marching(benchmark::State& state) {
    fillRoom(size_t(state.range(0)), allCities / 3);
    auto& layer = map();
    layer.ui.get<Node>("node_cloud").hide();
    layer.centerToCity(the<Cities>().citysInfo.begin()->first);
    measure(state, [&] {
        Node::changed = true;
        showPicture(1);
    });
    Stage::show(make<Node>());
}
BENCHMARK(marching)->Name("marches")->Arg(allCities)->UseManualTime();
BENCHMARK(marching)->Name("marches, few cities")->Arg(allCities / 3)->UseManualTime();

// What is seen of the map as finished pictures: one for each text, and one for all that show the same.
class FinishedPictures {
public:
    struct Finished {
        SDL_Texture* texture;
        SDL_FRect to;
    };
    using Frame = std::vector<Finished>;
    std::vector<Frame> frames;

    void collect(const Node& node, const Transform& place) {
        if (!node.visible()) return;
        const auto own = place * node.toParent();
        if (const auto* image = dynamic_cast<const Image*>(&node)) add(image->picture(), own, node.box());
        if (const auto* label = dynamic_cast<const Label*>(&node))
            add(label->text(), own, {0, 0, label->drawnSize().width, label->drawnSize().height});
        if (node.parent()->name() == "node_atkflg")
            for (float y = 0; y < node.height(); y += 17) add("arrowhead", own, {0, y, 14, 15});
        for (const auto& child : node.children()) collect(*child, own);
    }
    ~FinishedPictures() {
        for (const auto& [name, texture] : textures) SDL_DestroyTexture(texture);
    }

private:
    void add(const std::string& name, const Transform& own, const Rect& box) {
        const auto area = own.bounds(box);
        if (name.empty() || area.width < 1 || area.height < 1 || !area.meets({0, 0, 1334, 750})) return;
        auto& texture = textures[name];
        if (!texture) {
            texture = SDL_CreateTexture(Canvas::device(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                        int(area.width), int(area.height));
            SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        }
        frames.back().push_back({texture, {area.x, 750 - area.top(), area.width, area.height}});
    }
    std::map<std::string, SDL_Texture*> textures;
};

void bare(benchmark::State& state) {
    fillRoom();
    auto& layer = map();
    FinishedPictures pictures;
    for (int frame = 0; frame < 250; ++frame) {
        play(layer, frame);
        pictures.frames.emplace_back();
        pictures.collect(layer.ui["node_map"], {});
    }

    auto* device = Canvas::device();
    int frame = 0;
    measure(state, [&] {
        SDL_SetRenderDrawColor(device, 0, 0, 0, 255);
        SDL_RenderClear(device);
        for (const auto& [texture, to] : pictures.frames[size_t(frame++) % pictures.frames.size()])
            SDL_RenderCopyF(device, texture, nullptr, &to);
        SDL_RenderPresent(device);
        finishDrawing();
    });
    Stage::show(make<Node>());
}
BENCHMARK(bare)->Name("map, bare")->UseManualTime();
}  // namespace
