#include "DlgEquipStrength.h"

#include "core/BtnClickActions.h"
#include "core/Musicplay.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/scene/goods.h"
#include "game/store/Bag.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/equipping.h"
#include "game/store/rewards.h"

void DlgEquipStrength::onCreate() {
    on("btn_strengthEquip", [this] { strengthen(); });
    BtnClickActions::arrowAnimation(ui["img_arrow"]);
}

void DlgEquipStrength::onShow(int64_t strengthened, Strengthened tellOpener) {
    id = strengthened;
    told = std::move(tellOpener);
}

const EquipRecord& DlgEquipStrength::piece() const {
    static const EquipRecord gone;
    const auto* found = the<Bag>().equips.find(id);
    return found ? *found : gone;
}

void DlgEquipStrength::draw() {
    if (!piece().id) return onClose();
    const Ui before(ui["pnl_before"]), need(ui["pnl_need"]);
    const auto now = "+" + std::to_string(piece().level);
    drawItem(before["img_equip"], piece().equip);
    before.label("lb_lv").setText(now);
    ui.label("Text_nowLv").setText(now);
    ui.label("Text_nextLv").setText("+" + std::to_string(equipping::nextLevel(piece())));
    drawAttributes("pnl_now", piece().level);
    drawAttributes("pnl_next", fit<int>(equipping::nextLevel(piece())));
    drawItem(need["img_equip"], piece().equip);
    need.label("lb_count").setText(std::to_string(copies().size()) + "/1");
    drawObstacle();
}

void DlgEquipStrength::drawAttributes(const char* panel, int level) {
    constexpr float line = 34;
    auto& on = ui[panel];
    on.removeChildren();
    auto shown = piece();
    shown.level = level;
    float y = on.height();
    for (const auto& [id, value] : getEquipAttr(shown)) {
        if (value <= 0) continue;
        const auto& name = the<ConfigData>().data.cfg_attribute.find(id)->name;
        UICommon::createRichText(on, {{name + " +" + amountOf(id, value), 26, palette("ink")}}, {0, y});
        y -= line;
    }
}

// Says why there is no next level now, in place of the button.
void DlgEquipStrength::drawObstacle() {
    const int best = the<ConfigData>().data.cfg_equip.find(piece().equip)->quality;
    const auto lord = equipping::lordLevel(piece());
    const bool isFull = piece().level >= best, isEarly = the<RoleState>().uinfo.level < lord;
    ui["btn_strengthEquip"].setVisible(!isFull && !isEarly);
    ui["lb_full_level"].setVisible(isFull || isEarly);
    ui.label("lb_full_level")
        .setText(isFull ? TEXT("裝備已強化至該品質最高級") : TEXT("君主等級達到{1}才可強化", lord));
}

std::vector<EquipRecord> DlgEquipStrength::copies() const {
    std::vector<EquipRecord> found;
    for (const auto& [id, other] : the<Bag>().equips)
        if (equipping::canConsume(piece(), other)) found.push_back(other);
    std::ranges::stable_sort(found, {}, &EquipRecord::frontLv);
    return found;
}

void DlgEquipStrength::strengthen() {
    const auto usable = copies();
    if (usable.empty()) return showTextTip(TEXT("強化需要的裝備數量不足！"));
    const auto counted = [before = piece(), copy = usable.front().id, told = told](const Json& reply) {
        auto& equips = the<Bag>().equips;
        equips.erase(copy);
        const auto after = equips.update({{"id", before.id}, {"level", reply.at("level")}});
        the<Musicplay>().playEffect("strengthEquip");
        tell(BelongingsChanged{});
        told(before, after);
    };
    claim({"Equip@upgrade", id, usable.front().id}, {.counted = counted, .shown = [this](const Json&) { shine(); }});
}

void DlgEquipStrength::shine() {
    UICommon::addEffectFile("equipment_up");
    auto& burst = ui["pnl_desc"].add(make<Armature>("equipment_up"));
    burst.setScale(1.17f);
    burst.setPosition(ui["pnl_desc"].size().middle());
    BtnClickActions::endAnimationCall(burst);
    burst.play("Animation1", Loop::once);
}
