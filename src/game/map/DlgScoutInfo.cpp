#include "DlgScoutInfo.h"

#include <algorithm>

#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/scene/unfold.h"
#include "game/store/Cities.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/scouting.h"
#include "game/store/healing.h"
#include "game/store/records/nobody.h"

void DlgScoutInfo::onCreate() {
    on("btn_close", [this] { onClose(); });
    unfold(ui, "btn_help", "img_tip");
}

void DlgScoutInfo::onShow(int cid) {
    const auto& city = cityOf(cid);
    const auto* found = the<Roads>().getDetectedInfo(city.rid, cid);
    if (!found) {
        onClose();
        return showTextTip(TEXT("請先偵查該城池獲取情報"));
    }
    setCityInfo(*found, city);

    auto generals = found->general;
    std::erase_if(generals, [](const auto& general) { return !the<ConfigData>().data.cfg_general.find(general.gid); });
    ui["lb_none"].setVisible(generals.empty());
    ui.scroll("scv_list").jumpToTop();
    fillList(ui.scroll("scv_list"), "DlgScoutInfoItem.csb", int(generals.size()), [generals](const Ui& card, int i) {
        const auto& [gid, armynum, level] = generals[size_t(i)];
        drawGeneral(card, {.gid = gid, .level = level});
        drawTroops(card, armynum, armynum);
        card.label("Text_troops").setText(std::to_string(armynum));  // nobody knows how many he could lead
    });
}

// The higher officials learn of the wounded, the others how strong the walls are.
void DlgScoutInfo::setCityInfo(const ScoutRecord& scout, const RoomCityRecord& city) const {
    const auto age = 3600 * scouting::hours - the<TimeUtils>().secondsUntil(scout.endTs);
    const auto minutes = std::max<int64_t>((age + 30) / 60, 0);
    ui.label("Text_ScoutTime")
        .setText(the<RoleState>().isSelf(scout.uid) ? TEXT("您於{1}分鐘前偵查獲得的敵情如下：", minutes)
                                                    : TEXT("您的盟友於{1}分鐘前偵查獲得的敵情如下：", minutes));
    ui["img_tip"].hide();

    int64_t total = scout.reserve.whole();
    for (const auto& general : scout.general) total += general.armynum;
    ui.label("Text_totalnum").setText(std::to_string(total));
    ui.label("Text_reserve").setText(std::to_string(scout.reserve.whole()));
    const bool wounded = hasSurgeons() && city.uid != nobody;
    ui.label("Text_2").setText(wounded ? TEXT("傷兵") : TEXT("城墻等級："));
    ui.label("Text_citylv").setText(wounded ? std::to_string(scout.hurtArmy.whole()) : TEXT("{1}級", city.level));
}
