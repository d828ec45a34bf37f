#include "LordPanel.h"

#include "MainView.h"
#include "core/TimeUtils.h"
#include "game/scene/faces.h"
#include "game/scene/officePicture.h"
#include "game/store/Memberships.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/memberships.h"
#include "game/store/news.h"

void LordPanel::create() {
    screen.hear([this](const PlayerChanged&) { draw(); });
    screen.hear([this](const MembershipChanged&) { drawMembership(); });
    draw();
    drawMembership();
}

void LordPanel::draw() {
    const auto& ui = screen.ui;
    const auto& role = the<RoleState>().uinfo;
    ui.label("Text_uname").setText(role.uname);
    ui.label("Text_userLv").setText(std::to_string(role.level));
    ui.label("lb_yuanbao").setText(std::to_string(role.money));
    ui.label("lb_yinliang").setText(std::to_string(role.ug));
    ui.image("img_office").setPicture(officePicture(role.office));
    ui.image("img_playerhead").setPicture(framedFace(role.force));
}

void LordPanel::drawMembership() {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    bool member = false, waits = false;
    for (const auto& [vipId, card] : the<Memberships>().VipInfo) {
        member |= runs(card, now);
        waits |= rewardWaits(card, now);
    }
    const std::string picture = member ? "resources/activity/btn_13_05" : "resources/activity/btn_13_04";
    screen.ui["btn_vip"].setVisible(the<Memberships>().sellsCards);
    screen.ui.button("btn_vip").setPictures(picture + ".png", picture + "_01.png");
    screen.dots.set(Waiting::membership, waits);
}
