#include "DlgFriendChallengeDetail.h"

#include "DlgFriends.h"
#include "core/pictures.h"
#include "game/reports/DlgBattleShare.h"
#include "game/scene/SceneMain.h"
#include "game/store/Challenges.h"
#include "game/store/records/GameMode.h"

void DlgFriendChallengeDetail::onCreate() {
    for (const auto* part :
         {"pnl_award", "img_tip", "img_attack_hurt", "num_attack_hurt", "img_defend_hurt", "num_defend_hurt"})
        ui[part].hide();
    ui.image("img_own").setPicture(iconPicture(1196));
    ui.image("img_army").setPicture(iconPicture(1197));
    constexpr float clearOfTheNames = 386;
    for (const auto* seal : {"img_own", "img_army"}) ui[seal].setY(clearOfTheNames);
    on("btn_tip", [] {});
    on("btn_yes", [this] { onClose(); });
    on("btn_share", [this] {
        if (report.bid) the<SceneMain>().showDialog<DlgBattleShare>(report.bid, int(GameMode::CHALLENGE), report.sid);
    });
    on("btn_replay", [this] {
        if (report.bid) the<DlgFriends>().watch({.id = report.bid, .mode = GameMode::CHALLENGE, .sid = report.sid});
    });
}

void DlgFriendChallengeDetail::onShow(const ChallengeReport& known) {
    report = known;
    ui.image("img_result")
        .setPicture(hasWon(report) ? "resources/panel/border_1126.png" : "resources/panel/border_1127.png");
    ui.label("lb_role_atk").setText(report.atkName);
    ui.label("lb_role_def").setText(report.defName);
    drawSide("1", "lb_atk_lost", report.anum, report.aleft);
    drawSide("2", "lb_def_lost", report.dnum, report.dleft);
}

void DlgFriendChallengeDetail::drawSide(const std::string& number, const std::string& lost, const std::string& before,
                                        const std::string& left) const {
    const auto all = sumOfParts(before), still = sumOfParts(left);
    ui.label("lb_soldier" + number).setText(std::to_string(still) + "/" + std::to_string(all));
    ui.bar("pbr_soldier" + number).setPercent(all ? 100 * float(still) / float(all) : 0);
    ui.label(lost).setText(std::to_string(all - still));
}
