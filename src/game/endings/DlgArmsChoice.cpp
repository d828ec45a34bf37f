#include "DlgArmsChoice.h"

#include "game/scene/SceneMain.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"

namespace {
constexpr int lastStep = 17;  // of the tutorial
}  // namespace

bool DlgArmsChoice::isDue() {
    const auto& role = the<RoleState>().uinfo;
    return role.office >= offices::arms && role.guideStep < lastStep;
}

void DlgArmsChoice::onCreate() {
    on("btn_usesys", [this] { letHimChoose(); });
    on("btn_usemine", [this] { teach(DlgGuide::own); });
}

// A player who gets here has finished all earlier lessons.
void DlgArmsChoice::onShow() {
    auto& step = the<RoleState>().uinfo.guideStep;
    if (step >= lastStep - 1) return;
    step = lastStep - 1;
    claim({"Role@guide", step});
}

void DlgArmsChoice::letHimChoose() {
    const auto chosen = [](const Json&) {
        for (auto& [gid, general] : the<Generals>().generalsInfo)
            if (const auto* arms = the<ConfigData>().data.cfg_general_armytype.find(gid))
                general.armytype = arms->guidetype;
    };
    claim({"General@guideArmytype"},
          {.counted = chosen, .shown = [this](const Json&) { teach(DlgGuide::strategists); }});
}

void DlgArmsChoice::teach(DlgGuide::Arms chosen) {
    onClose();
    the<SceneMain>().showDialogGuide<DlgGuide>(lastStep, chosen);
}
