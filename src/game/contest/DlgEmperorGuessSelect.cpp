#include "DlgEmperorGuessSelect.h"

#include "core/text.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"

void DlgEmperorGuessSelect::onShow(Lords standing, Picked then) {
    lords = std::move(standing);
    picked = std::move(then);
    ui.scroll("scv_player").jumpToTop();
}

void DlgEmperorGuessSelect::draw() {
    const auto all = lords();
    ui.label("lb_none").setText(TEXT("暫無合適的人選"));
    ui["lb_none"].setVisible(all.empty());
    fillList(ui.scroll("scv_player"), "DlgEmperorSelectItem.csb", int(all.size()), [this, all](const Ui& cell, int i) {
        const auto& lord = all[size_t(i)];
        cell.image("img_role").setPicture(lordFace(lord.force));
        cell.label("Text_name").setText(lord.uname);
        fitWidth(cell.label("Text_name"), 144);
        cell.on("cell", [this, camp = lord.camp] {
            onClose();
            picked(camp);
        });
    });
}
