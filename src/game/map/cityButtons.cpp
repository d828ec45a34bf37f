#include "cityButtons.h"

#include "game/store/RoomState.h"
#include "game/store/cityOf.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/cities.h"
#include "game/store/records/scouts.h"

std::vector<std::string> cityButtons(int cid) {
    const auto& user = the<RoomState>();
    const auto& city = cityOf(cid);
    if (user.in_watch || user.isAlliance(city.uid)) return {};

    if (!isHeld(cid)) {
        if (user.inCampMode()) return {};
        if (user.getDetectedInfo(city.rid, cid)) return {"btn_detect", "btn_intelligence"};
        return {"btn_detect"};
    }
    if (!user.inCampMode()) return {"btn_intocity", "btn_attack"};
    if (user.isLYC())
        return user.isSelfPos(city.pos) ? std::vector<std::string>{"btn_attack", "btn_set_defences"}
                                        : std::vector<std::string>{};

    std::vector<std::string> buttons{"btn_intocity", "btn_attack", "btn_set_defences"};
    if (user.isEmperor() && user.MyGovernments.contains(cid)) buttons.push_back("btn_affairs");
    return buttons;
}
