#include "DlgBattleLogDetail.h"

#include "DlgBattleShare.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "core/tell.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/scene/unfold.h"
#include "game/scene/wishes.h"
#include "game/store/Login.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/healing.h"
#include "game/store/records/nobody.h"
#include "game/store/reports.h"

namespace {
// Outside the camp modes it may have several parts; in a camp each member has his own.
std::string awardIn(const BattleReportRecord& battle) {
    const auto& user = the<RoleState>();
    const bool attacked = hasAttacked(battle);
    auto awards = split(attacked ? battle.aaward : battle.daward, ";");
    if (user.inCampMode() && !attacked) {
        const size_t place = size_t(std::max(user.EmperorInfo.position, 1)) - 1;
        awards = place < awards.size() ? std::vector{awards[place]} : std::vector<std::string>();
    }
    std::string all;
    for (const auto& award : awards)
        if (const auto fields = split(award, ","); fields.size() > 1 && tonum(fields[1]) != 0)
            all += (all.empty() ? "" : " ") + fields[1];
    return all;
}
}  // namespace

void DlgBattleLogDetail::onCreate() {
    UICommon::addEffectFile("vs");
    ui["Image_3_0"].add(make<Armature>("vs")).play("Animation1", Loop::once);
    on("btn_yes", [this] { onClose(); });
    on("btn_replay", [this] {
        onClose();
        tell(WatchBattle{.id = battle.id});
    });
    on("btn_share", [this] {
        the<SceneMain>().showDialog<DlgBattleShare>(battle.id, the<RoleState>().uinfo.mode, the<Login>().serverId);
    });
    unfold(ui, "btn_tip", "img_tip");
}

void DlgBattleLogDetail::onShow(const BattleReportRecord& report) {
    battle = report;
    names = {};
    ui["img_tip"].hide();
}

void DlgBattleLogDetail::draw() {
    ui.image("img_result")
        .setPicture(hasWon(battle) ? "resources/panel/border_1062.png" : "resources/panel/border_1063.png");
    drawNames();
    drawSoldiers();
    drawWounded();
    drawAward();
}

void DlgBattleLogDetail::drawNames() {
    const bool attacked = hasAttacked(battle);
    ui.label("lb_role_atk").setText(names.attackerIn(battle, *this));
    ui.label("lb_role_def").setText(names.defenderIn(battle, *this));
    ui["img_own"].setX(panel().width() * (attacked ? .25f : .75f));
    ui["img_army"].setX(panel().width() * (attacked ? .75f : .25f));
}

void DlgBattleLogDetail::drawSoldiers() {
    const auto draw = [this](const std::string& side, int64_t left, int64_t all) {
        ui.label("lb_soldier" + side).setText(std::to_string(left) + "/" + std::to_string(all));
        ui.bar("pbr_soldier" + side).setPercent(all ? 100 * float(left) / float(all) : 0);
    };
    draw("1", sumOfParts(battle.aleft), sumOfParts(battle.anum));
    draw("2", sumOfParts(battle.dleft), sumOfParts(battle.dnum));
    ui.label("lb_atk_lost").setText(std::to_string(sumOfParts(battle.alost)));
    ui.label("lb_def_lost").setText(std::to_string(sumOfParts(battle.dlost)));
}

// A player with surgeons sees how many of the lost are only wounded.
void DlgBattleLogDetail::drawWounded() {
    const auto& user = the<RoleState>();
    const auto* office = the<ConfigData>().data.cfg_office.find(user.uinfo.office);
    const bool heals = office && hasSurgeons() && !user.isLYC();
    const bool garrison = user.inCampMode() ? battle.dcamp == nobody : battle.duid == nobody;
    const auto draw = [this](const std::string& side, bool shown, int64_t wounded) {
        ui["img_" + side + "_hurt"].setVisible(shown);
        ui["num_" + side + "_hurt"].setVisible(shown);
        ui.label("num_" + side + "_hurt").setText(std::to_string(wounded));
    };
    draw("attack", heals, heals ? sumOfParts(battle.alost) * office->atkHurtArmy / 100 : 0);
    draw("defend", heals && !garrison,
         heals ? (sumOfParts(battle.dlost) - battle.wall) * office->defHurtArmy / 100 : 0);
}

void DlgBattleLogDetail::drawAward() {
    const int bonus = hasAttacked(battle) ? battle.atkexpadd : battle.defexpadd;
    auto& extra = ui.label("lbl_extraexp");
    ui.label("lb_atk_get").setText(awardIn(battle));
    for (const auto* widget : {"lbl_extraexp", "btn_tip"}) ui[widget].setVisible(bonus != 0);
    extra.setText((bonus > 0 ? "(+" : "(") + std::to_string(bonus) + "%)");
    extra.setTextColor(bonus > 0 ? palette("leaf") : palette("coral"));
    ui.label("txt_tip").setText(bonus > 0
                                    ? TEXT("當對手等級高於您3級以上時，可獲得額外經驗，等級差越多，額外經驗越多。")
                                    : TEXT("當對手等級低於您3級以上時，獲得的經驗減少，等級差越多，獲得經驗越少。"));
    UICommon::setUIsleftPos({&ui["lb_atk_get"], &extra, &ui["btn_tip"]}, 0, 8);
}
