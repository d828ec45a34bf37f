#include "MainView.h"

#include "core/pictures.h"
#include "game/store/UserData.h"

void MainView::drawPlayer() const {
    constexpr int emperor = 14;
    const auto& role = the<UserData>().uinfo;
    ui.label("Text_uname").setText(role.uname);
    ui.label("Text_userLv").setText(std::to_string(role.level));
    ui.label("lb_yuanbao").setText(std::to_string(role.money));
    ui.label("lb_yinliang").setText(std::to_string(role.ug));
    ui.image("img_office")
        .setPicture(role.office == emperor ? "resources/icons/icon_153_1.png" : iconPicture(140 + role.office));
    ui.image("img_playerhead").setPicture("resources/hero/head2_0" + std::to_string(role.force) + ".png");
}
