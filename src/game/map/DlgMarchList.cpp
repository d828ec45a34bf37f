#include "DlgMarchList.h"

#include <algorithm>

#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/pictures.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigColor.h"
#include "game/store/config/ConfigData.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/news.h"
#include "game/store/words/names.h"
#include "game/troops/DlgUseItem.h"
#include "marchPicture.h"

namespace {
constexpr size_t atOnce = 3;
constexpr float apart = 264;
constexpr int mostGenerals = 9;

int mostHurries() { return the<RoleState>().isLYC() ? 0 : marching::mostHurries; }
int hurriesLeft(const MarchRecord& march) { return std::max(mostHurries() - march.subTimes, 0); }

// The seconds that can still be saved.
int64_t secondsOf(const MarchRecord* march) {
    const bool open = march && march->state != MarchRecord::fighting && hurriesLeft(*march);
    return open ? the<TimeUtils>().secondsUntil(march->ets) : 0;
}
}  // namespace

void DlgMarchList::onCreate() {
    slots.clear();
    for (size_t i = 0; i < atOnce; ++i) {
        slots.push_back({Ui(ui["pnl_slot" + std::to_string(i + 1)].add(loadItem("DlgMarchListItem.csb")))});
        slots[i].ui.on("btn_speed", [this, i] { hurry(slots[i].march); });
    }
    on("btn_close", [this] {
        onClose();
        tell(StepDone{});
    });
    on("btn_last", [this] {
        first -= std::min(first, atOnce);
        draw();
    });
    on("btn_next", [this] {
        first += atOnce;
        draw();
    });
    scheduleNode(
        *view, [this] { draw(); }, 1);
}

void DlgMarchList::onShow() { first = 0; }

void DlgMarchList::draw() {
    auto marches = ownMarches();
    std::ranges::sort(marches, {}, &MarchRecord::id);  // a march that is sped up keeps its place
    if (marches.empty()) return onClose();
    first = std::min(first, (marches.size() - 1) / atOnce * atOnce);
    ui["btn_last"].setVisible(first > 0);
    ui["btn_next"].setVisible(marches.size() > first + atOnce);
    const auto shown = std::min(marches.size() - first, atOnce);
    ui["img_road"].setVisible(shown < atOnce);  // three leave only scraps of it in sight
    for (size_t i = 0; i < atOnce; ++i) {
        auto& place = ui["pnl_slot" + std::to_string(i + 1)];
        place.setVisible(i < shown);
        place.setX((panel().width() - place.width()) / 2 + apart * (float(i) - float(shown - 1) / 2));
        slots[i].march = i < shown ? marches[first + i].id : 0;
        if (i < shown) drawMarch(slots[i].ui, marches[first + i]);
    }
}

void DlgMarchList::drawMarch(const Ui& slot, const MarchRecord& march) {
    slot.label("city1").setText(cityName(march.cid));
    slot.label("city2").setText(cityName(march.tarcid));
    slot.on("city1", [this, cid = march.cid] { show(cid); });
    slot.on("city2", [this, cid = march.tarcid] { show(cid); });
    slot.image("img_type").setPicture(marchPicture(march));
    drawGenerals(slot, march);
    drawHaste(slot, march);
}

void DlgMarchList::drawGenerals(const Ui& slot, const MarchRecord& march) const {
    int row = 0;
    const auto add = [&](const std::string& name, Color color, int soldiers) {
        if (++row > mostGenerals) return;
        const auto number = std::to_string(row);
        slot.label("lb_" + number).setText(name);
        slot.label("lb_" + number).setTextColor(color);
        slot.label("lb_num" + number).setText(std::to_string(soldiers));
    };
    for (const auto& [gid, general] : the<Generals>().generalsInfo)
        if (general.teamid == march.id)
            if (const auto* config = the<ConfigData>().data.cfg_general.find(gid))
                add(config->name, ConfigColor::ofGeneral(config->quality), general.armynum);
    if (!row) add(TEXT("運輸隊"), {229, 186, 113}, march.totalNum);
    for (int i = 1; i <= mostGenerals; ++i)
        for (const auto* column : {"lb_", "lb_num"}) slot[column + std::to_string(i)].setVisible(i <= row);
}

void DlgMarchList::drawHaste(const Ui& slot, const MarchRecord& march) const {
    constexpr int battle = 1263;
    constexpr float middle = 126, besideCount = 96;
    const bool fights = march.state == MarchRecord::fighting;
    const int left = hurriesLeft(march);
    auto& button = slot.button("btn_speed");
    if (fights)
        setButtonPicture(button, battle);
    else
        button.setPictures("resources/btns/btn_1052.png", "resources/btns/btn_1052_1.png",
                           "resources/btns/btn_1053.png");
    button.setEnabled(fights || left > 0);
    button.setX(fights ? middle : besideCount);
    slot["lb_time"].setVisible(!fights);
    slot["lb_left_time"].setVisible(!fights);
    slot.label("lb_time").setText(TimeUtils::formatTime(double(the<TimeUtils>().secondsUntil(march.ets))));
    slot.label("lb_left_time").setText("(" + std::to_string(left) + "/" + std::to_string(mostHurries()) + ")");
}

void DlgMarchList::hurry(int64_t id) {
    const auto marches = ownMarches();
    const auto march = std::ranges::find(marches, id, &MarchRecord::id);
    if (march == marches.end()) return;
    if (march->state == MarchRecord::fighting) {
        onClose();
        if (const auto battle = cityOf(march->tarcid).battleId) tell(WatchBattle{.id = battle, .live = true});
        return;
    }
    tell(StepDone{});
    const auto left = [id] { return secondsOf(the<Roads>().roomTeams.find(id)); };
    the<SceneMain>().showDialog<DlgUseItem>(Haste{ConfigTactics::XJJS, id, left}, [](const Json& hurried) {
        auto& marches = the<Roads>().roomTeams;
        if (marches.find(from<MarchRecord>(hurried).id)) tell(MarchChanged{marches.update(hurried)});
    });
}

void DlgMarchList::show(int cid) {
    onClose();
    tell(CentreOn{cid});
}
