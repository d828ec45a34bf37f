#include "drawArm.h"

#include "core/pictures.h"

void drawArm(const Ui& row, const CfgArmytype& arm) {
    constexpr int icons = 1161;
    row.image("img_type").setPicture(iconPicture(icons + arm.type % 10));
    row.label("Text_armname").setText(arm.name);
    row.label("Text_armdes").setText(arm.des);
    row.label("Text_armcost").setText(std::to_string(arm.cost));
    for (const auto* widget : {"img_coin", "Text_armcost"}) row[widget].setVisible(arm.cost > 0);
}
