#include <algorithm>

#include "bench.h"
#include "core/Ui.h"
#include "game/codex/DlgListGeneral.h"
#include "game/generals/DlgListMyGeneral.h"
#include "game/generals/DlginfoGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr int wanted = 200;

// There aren't as many yet: some have a namesake.
void recruit() {
    auto& kinds = the<ConfigData>().data.cfg_general;
    const auto known = kinds;
    for (int twins = 0; the<Generals>().generalsInfo.size() < wanted; ++twins)
        for (auto [gid, kind] : known) {
            kind.gid += 1000 * twins;
            kinds.add(kind);
            if (the<Generals>().generalsInfo.size() < wanted)
                the<Generals>().generalsInfo.add(
                    {.gid = kind.gid, .uid = the<RoleState>().uinfo.uid, .level = 1 + gid % 20, .star = gid % 6});
        }
    for (const auto& [id, kind] : the<ConfigData>().data.cfg_equip)
        the<Bag>().equips.add({.id = id, .equip = id, .ugid = 10'000 + id % 100});
}

class Watch {
public:
    // Includes the frames after it, while what is still missing is loaded.
    void after(const std::function<void()>& act) {
        frame(act);
        for (int i = 0; i < 10; ++i) frame([] {});
    }
    double slowest = 0;  // in milliseconds

private:
    void frame(const std::function<void()>& act) {
        const double before = threadSeconds();
        act();
        showPicture();
        slowest = std::max(slowest, 1000 * (threadSeconds() - before));
    }
};
}  // namespace

double slowestFrameOfGenerals() {
    recruit();
    Watch watch;
    auto& list = the<DlgListMyGeneral>();
    auto& one = the<DlginfoGeneral>();
    watch.after([] { the<SceneMain>().showDialog<DlgListMyGeneral>(); });
    for (int screen = 1; screen <= 20; ++screen)
        watch.after([&] { list.ui.scroll("scv_general").jumpTo(5.f * float(screen)); });
    for (const auto* button : {"btn_fujiang", "btn_equip", "btn_equip"}) watch.after([&] { list.ui[button].click(); });
    watch.after([&] {
        the<SceneMain>().showDialog<DlginfoGeneral>(10001, Act(), [] { return std::vector{10001, 10002}; });
    });
    for (const auto* button : {"btn_skill", "btn_corps", "btn_arm", "btn_info", "btn_right"})
        watch.after([&] { one.ui[button].click(); });
    the<SceneMain>().closeAllDialog();

    auto& codex = the<DlgListGeneral>();
    watch.after([] { the<SceneMain>().showDialog<DlgListGeneral>(); });
    for (const auto* faction : {"btn_wu", "btn_wei", "btn_qun", "btn_shu"})
        watch.after([&] { codex.ui[faction].click(); });
    for (int screen = 1; screen <= 20; ++screen)
        watch.after([&] { codex.ui.scroll("scv_general").jumpTo(5.f * float(screen)); });
    return watch.slowest;
}
