#include "drawArmCard.h"

#include "game/scene/drawArm.h"

void drawArmCard(const Ui& card, const CfgArmytype& arm) {
    drawArm(card, arm);
    card.image("img_arm").setPicture("resources/codex/arm_" + std::to_string(arm.id) + ".jpg");
}
