#include "DlgChangeForce.h"

#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/store/Login.h"
#include "game/store/formulas/recruiting.h"
#include "game/store/recruits.h"

namespace {
struct Faction {
    const char *button, *lock;
};
const Faction factions[] = {
    {"btn_shu", ""}, {"btn_wu", "lb_openWu"}, {"btn_wei", "lb_openWei"}, {"btn_qun", "lb_openQun"}};
constexpr int opensOnDay = 7;
}  // namespace

void DlgChangeForce::onCreate() {
    for (int i = 0; i < 4; ++i) on(factions[i].button, [this, i] { choose(i + 1); });
    on("btn_yes", [this] { confirm(); });
    on("btn_no", [this] { onClose(); });
    ui["img_choose"].run(act::forever(act::rotateBy(.8f, 360)));
}

void DlgChangeForce::onShow(int force) {
    chosen = 0;
    ui["img_choose"].hide();
    if (Recruiting::isFaction(force)) choose(force);
}

void DlgChangeForce::draw() {
    const bool open = the<Login>().loginDay >= opensOnDay;
    for (const auto& [button, lock] : factions) {
        if (!*lock) continue;
        ui.button(button).setEnabled(open);
        ui[lock].setVisible(!open);
    }
}

void DlgChangeForce::choose(int force) {
    const auto& button = ui[factions[force - 1].button];
    auto& ring = ui["img_choose"];
    ring.show();
    ring.setPosition(button.position());
    if (std::exchange(chosen, force) == force) return;

    constexpr int played = 1;
    if (auto* before = panel().childByTag(played)) before->remove();
    UICommon::addEffectFile("replace_camp");
    auto& effect = panel().add(make<Armature>("replace_camp"));
    effect.tag = played;
    effect.setPosition(button.position());
    effect.setScale(1.17f);
    BtnClickActions::endAnimationCall(effect);
    effect.play("Animation1", Loop::once);
}

void DlgChangeForce::confirm() {
    if (!chosen) return;
    claim({"General@changeForce", chosen}, [force = chosen](const Json&) { the<RecruitInfo>().force = force; });
    onClose();
}
