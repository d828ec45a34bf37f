#include "cityButtons.h"

#include "game/store/Cities.h"
#include "game/store/Roads.h"
#include "game/store/RoleState.h"
#include "game/store/records/GovernmentEvent.h"

std::vector<std::string> cityButtons(int cid) {
    const auto& user = the<RoleState>();
    const auto& city = cityOf(cid);
    if (user.in_watch || user.isAlliance(city.uid)) return {};

    if (!isHeld(cid)) {
        if (user.inCampMode()) return {};
        if (the<Roads>().getDetectedInfo(city.rid, cid)) return {"btn_detect", "btn_intelligence"};
        return {"btn_detect"};
    }
    if (!user.inCampMode()) return {"btn_intocity", "btn_attack"};
    if (user.isLYC())
        return user.isSelfPos(city.pos) ? std::vector<std::string>{"btn_attack", "btn_set_defences"}
                                        : std::vector<std::string>{};

    std::vector<std::string> buttons{"btn_intocity", "btn_attack", "btn_set_defences"};
    if (user.isEmperor() && the<Cities>().MyGovernments.contains(cid)) buttons.push_back("btn_affairs");
    return buttons;
}
