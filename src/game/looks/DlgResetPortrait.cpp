#include "DlgResetPortrait.h"

#include "game/scene/rewards.h"
#include "game/store/RoleState.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr int figures = 4;
}  // namespace

void DlgResetPortrait::onCreate() {
    for (int figure = 1; figure <= figures; ++figure)
        on("hero" + std::to_string(figure), [this, figure] { choose(figure); });
    on("btn_yes", [this] { confirm(); });
}

// A skin is none of the four: then the first one is marked.
void DlgResetPortrait::onShow(int paid) {
    kind = paid;
    const int current = the<RoleState>().uinfo.force;
    choose(current >= 1 && current <= figures ? current : 1);
}

void DlgResetPortrait::choose(int figure) {
    chosen = figure;
    ui["img_select"].setX(ui["hero" + std::to_string(figure)].position().x);
}

void DlgResetPortrait::confirm() {
    const auto counted = [figure = chosen](const Json&) {
        the<RoleState>().updateUserInfo({{"force", figure}});
        addItemArry({{.itemid = Item::lookPill, .amount = -1}}, {{TEXT("恭喜主公更換形象成功"), 25}});
    };
    claim({"Role@resetForce", chosen, kind}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
