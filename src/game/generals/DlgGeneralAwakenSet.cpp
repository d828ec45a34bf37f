#include "DlgGeneralAwakenSet.h"

#include "core/pictures.h"
#include "game/scene/generals.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"

void DlgGeneralAwakenSet::onCreate() {
    for (auto& audience : audiences) {
        on(audience.plain, [this, &audience] { choose(audience, 0); });
        on(audience.awakened, [this, &audience] { choose(audience, 1); });
    }
    on("btn_ok", [this] { confirm(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgGeneralAwakenSet::onShow(int wanted) {
    const auto* owned = the<Generals>().generalsInfo.find(wanted);
    if (!owned) return onClose();
    gid = wanted;
    choose(audiences[0], owned->showMe);
    choose(audiences[1], owned->showOther);
}

void DlgGeneralAwakenSet::draw() {
    const auto* owned = the<Generals>().generalsInfo.find(gid);
    if (!owned) return onClose();  // he has left meanwhile
    auto look = *owned;
    look.upAdd = 0;
    for (const auto& [card, awake] : {std::pair("pnl_plain", 0), {"pnl_awakened", 1}}) {
        look.showMe = awake;
        drawGeneral(Ui(ui[card]), look);
        Ui(ui[card])["Text_corps"].hide();
    }
}

void DlgGeneralAwakenSet::choose(Audience& audience, int awake) {
    audience.awake = awake;
    setButtonPicture(ui.button(audience.plain), tickBox(!awake));
    setButtonPicture(ui.button(audience.awakened), tickBox(awake));
}

void DlgGeneralAwakenSet::confirm() {
    for (int i = 0; i < 2; ++i)
        claim({"General@setGeneralImage", gid, i, audiences[i].awake},
              [gid = gid, field = audiences[i].field, awake = audiences[i].awake](const Json&) {
                  the<Generals>().updateGenerals({{"uid", the<RoleState>().uinfo.uid}, {"gid", gid}, {field, awake}});
              });
    onClose();
}
