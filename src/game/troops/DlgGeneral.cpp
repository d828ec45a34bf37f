#include "DlgGeneral.h"

#include <algorithm>

#include "core/toast.h"
#include "game/generals/DlginfoGeneral.h"
#include "game/scene/SceneMain.h"
#include "game/scene/generals.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "garrison.h"

void DlgGeneral::onCreate() {
    soldiers.create(*this, [this] { drawPrice(); });
    on("btn_yes", [this] { confirm(); });
    on("btn_cancel", [this] { onClose(); });
    on("btn_check", [this] {
        const auto close = [this, benched = general().hide] {
            if (general().hide != benched) onClose();  // he was benched, or taken back
        };
        the<SceneMain>().showDialog<DlginfoGeneral>(gid, whileShown(close));
    });
}

void DlgGeneral::onShow(int shown, int in) {
    gid = shown;
    cid = in;
    led = general().armynum;
    soldiers.set(led);
}

const GeneralRecord& DlgGeneral::general() const { return *the<Generals>().generalsInfo.find(gid); }

bool DlgGeneral::isEndless() const { return the<RoleState>().isLYC() && isMainCity(cid); }

// A choice that isn't confirmed yet stays, unless others have changed his soldiers.
void DlgGeneral::draw() {
    const auto& him = general();
    const bool elsewhere = him.teamid || him.lord || (him.cid && him.cid != cid);
    if (elsewhere || !isHeld(cid)) return onClose();
    if (std::exchange(led, him.armynum) != him.armynum) soldiers.set(led);

    const auto worth = getGeneralAllAttr(him);
    const int price = priceOfSoldier(him), limit = fit<int>(worth[Attr_Name::DaiBingShangXianShu]);
    const int reserve = garrisonIn(cid).reserve.whole();
    const auto affordable = price ? the<RoleState>().uinfo.coin / price : reserve;
    const auto more = std::max<int64_t>(0, std::min<int64_t>(reserve, affordable));
    soldiers.limit(isEndless() ? limit : fit<int>(std::min<int64_t>(limit, led + more)));

    drawGeneral(Ui(ui["pnl_general"]), him);
    const double values[] = {worth.strength, worth.defence, worth.iq, worth.command};
    for (size_t i = 0; i < std::size(values); ++i)
        ui.label("Text_attr" + std::to_string(i + 1)).setText(std::to_string(toint(values[i])));
    const auto* arms = the<ConfigData>().data.cfg_armytype.find(him.armytype);
    ui.label("Text_arm").setText(arms ? arms->name : "");
    drawPrice();
}

// What all of them cost. Those whom he leads already are paid for, and those who stay behind are refunded.
void DlgGeneral::drawPrice() {
    const auto& user = the<RoleState>();
    const int more = soldiers - led;
    const int64_t price = priceOfSoldier(general());
    ui.label("Text_cost").setText(std::to_string(user.isLYC() ? 0 : price * soldiers));
    ui.label("Text_tongqian").setText(user.isLYC() ? "∞" : std::to_string(user.uinfo.coin - price * more));
    ui.label("Text_ready").setText(reserveText(cid, garrisonIn(cid).reserve.whole() - more));
}

void DlgGeneral::confirm() {
    if (the<RoleState>().isLYC() && !isEndless()) {
        showTextTip(TEXT("出師洛陽戰中非主城無法增減兵力"));
        return onClose();
    }
    const auto close = [this](const Json&) { onClose(); };
    if (soldiers)
        claim({"General@allot", gid, cid, ownArms, int(soldiers)}, {.shown = close});
    else if (led)
        claim({"General@dismiss", gid}, {.shown = close});
}
