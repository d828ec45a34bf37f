#include "DlgExpedition.h"

#include <algorithm>

#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/formulas/cityPlaces.h"
#include "game/store/formulas/marching.h"
#include "game/store/news.h"
#include "game/store/records/marches.h"
#include "game/store/tutorial.h"
#include "game/store/words/names.h"
#include "game/store/words/roomTime.h"
#include "garrison.h"
#include "provisions.h"
#include "tables/battles.h"

namespace {
// The server may leave the generals out: they are those that were sent.
void setOut(int64_t march, int cid, const Formation::Gids& gids) {
    auto& generals = the<Generals>();
    for (const int gid : gids)
        if (auto* general = generals.generalsInfo.find(gid); general && general->cid == cid && !general->teamid)
            general->teamid = march;
    closeRanks(generals.getGeneralsByUcid(cid));
    tell(GarrisonChanged{cid});
}
}  // namespace

void DlgExpedition::onCreate() {
    lineup.create(*this, [this] {
        drawCombos();
        drawCosts();
    });
    on("btn_lineup", [this] {
        lineup.callAll();
        tell(StepDone{});
    });
    on("btn_expedition", [this] { send(); });
    on("btn_help1", [this] { ui["img_tip2"].setVisible(!ui["img_tip2"].visible()); });
    on("img_tip2", [this] { ui["img_tip2"].hide(); });
    scheduleNode(
        *view, [this] { drawCosts(); }, 1);  // the night begins and ends
}

void DlgExpedition::onShow(int cid, int tarcid) {
    route = {cid, tarcid};
    ui["img_tip2"].hide();
    ui.label("Text_graintimeTip").setText(tellNight(TEXT("每日{1}時至{2}時攻擊其他君主，糧草消耗十倍")));
    lineup.clear(cid);
}

void DlgExpedition::draw() {
    if (!route.steps()) return onClose();
    drawTarget();
    lineup.draw();
}

void DlgExpedition::drawTarget() {
    const auto& user = the<RoleState>();
    const auto& city = cityOf(route.tarcid);
    const auto* owner = user.inCampMode() ? the<Lords>().Camps.find(city.camp) : the<Lords>().getRoleInfo(city.uid);
    ui.label("Text_aim").setText(cityName(route.tarcid));
    const bool bandits = isGuideRoom() && !user.isSelf(city.uid);
    ui.label("Text_force").setText(bandits ? TEXT("賊寇") : owner ? owner->uname : "");
}

void DlgExpedition::drawCombos() {
    std::string names;
    for (const auto* combo : lineup.formation().combos()) names += (names.empty() ? "" : TEXT("、")) + combo->name;
    ui.label("Text_combos").setText(names.empty() ? TEXT("無") : names);
}

void DlgExpedition::drawCosts() {
    ui.label("Text_soldiers").setText(std::to_string(lineup.soldiers()));
    ui.label("Text_time").setText(TimeUtils::formatTime(route.seconds()));
    drawFood(ui.label("Text_grain"), route.food(lineup.soldiers()));
    ui["Text_5times"].setVisible(route.isDear());
    ui["Text_graintimeTip"].setVisible(!the<RoleState>().in_guide && !isGuideRoom());
}

// ---- Off they go

void DlgExpedition::send() {
    const auto& room = the<RoomState>();
    if (isMainCity(route.tarcid) && !route.isPeaceful() && now() < room.roomInfo.startTs)
        return showTextTip(roomTime(room.roomInfo, now()));
    if (!lineup.soldiers()) return showTextTip(TEXT("請選擇出征武將"));
    const auto food = whileShown([this] { return route.food(lineup.soldiers()); });
    provide(food, route.cid, whileShown([this] { askAboutRoom(); }));
}

void DlgExpedition::askAboutRoom() {
    const auto marching = std::ranges::count_if(lineup.formation().gids, [](int gid) { return gid != 0; });
    const auto there = std::ssize(the<Generals>().getGeneralsByUcid(route.tarcid));
    if (marching + there <= marching::mostArmies) return depart();
    the<SceneMain>().showDialogAlertYesNo(
        TEXT("城池容納部隊數量不能超過{1}支，超出的部隊將會解散，是否繼續？", marching::mostArmies),
        whileShown([this, known = route.food(lineup.soldiers())] {  // at midnight it becomes ten times as much
            route.food(lineup.soldiers()) > known ? send() : depart();
        }));
}

void DlgExpedition::depart() {
    const auto eaten = route.food(lineup.soldiers());
    const auto& gids = lineup.formation().gids;
    const auto counted = [eaten, gids, cid = route.cid](const Json& march) {
        the<Musicplay>().playEffect("expedition");
        setOut(from<MarchRecord>(march).id, cid, gids);
        tell(TargetChosen{});
        tellFoodEaten(eaten);
    };
    const auto shown = [this](const Json&) {
        onClose();
        tell(StepDone{});
    };
    claim({"Map@expedition", route.cid, route.tarcid, gids}, {.counted = counted, .shown = shown});
}
