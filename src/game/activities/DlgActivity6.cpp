#include "ActivityBase.h"
#include "core/listeners.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/store/config/ConfigData.h"

namespace {
// The first top-up earns two pieces of equipment, which come by themselves.
struct DlgActivity6 : ActivityBase {
    DlgActivity6() : ActivityBase("DlgActivity6.csb") {}
    void onCreate() override { on("btn_charge", topUp); }
    void draw() override;
};
const ActivityPage<DlgActivity6> page(ActivityId::firstTopUp);

void DlgActivity6::draw() {
    const bool isEarned = !from<std::vector<FetchedTier>>(activity->info).empty();
    ui["btn_charge"].setVisible(!isEarned);
    ui["lbl_finis"].setVisible(isEarned);
    const auto* row = the<ConfigData>().data.cfg_activity_onepay.find(1);
    for (size_t i = 0; i < 2; ++i) {
        const auto number = std::to_string(i + 1);
        const int piece = row && i < row->award.size() ? row->award[i].itemid : 0;
        auto& picture = ui.image("img_item" + number);
        picture.setPicture(piece ? "equip/" + std::to_string(piece) + ".png" : "");
        ui.label("Text_count" + number).setText(itemName(piece));
        addClickEventListener(picture, [&picture, piece] {
            if (piece) the<SceneMain>().showDialog<DlgItemTip>(picture, piece);
        });
    }
}
}  // namespace
