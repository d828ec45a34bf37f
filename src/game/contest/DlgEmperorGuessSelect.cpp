#include "DlgEmperorGuessSelect.h"

#include <algorithm>

#include "game/scene/faces.h"
#include "game/scene/fillList.h"

void DlgEmperorGuessSelect::onShow(const std::vector<QuizCampRecord>& lords, Picked picked) {
    const auto draw = [this, lords, picked = std::move(picked)](const Ui& cell, int index) {
        const auto& lord = lords[size_t(index)];
        cell.image("img_role").setPicture(lordFace(lord.force));
        cell.label("Text_name").setText(lord.uname);
        cell.on("cell", [this, camp = lord.camp, picked] {
            onClose();
            picked(camp);
        });
    };
    fillList(ui.scroll("scv_player"), "DlgEmperorSelectItem.csb", int(lords.size()), draw);
    ui.scroll("scv_player").jumpToTop();
}
