#include "Lineup.h"

#include "DlgExpeditionList.h"
#include "DlgGeneral.h"
#include "core/UICommon.h"
#include "core/listeners.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/scene/generals.h"
#include "game/scene/moveCards.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/formulas/cityPlaces.h"

namespace {
std::string nameOf(int slot) { return "slot" + std::to_string(slot + 1); }
}  // namespace

void Lineup::create(const Screen& on, Act whenChanged) {
    screen = &on;
    changed = std::move(whenChanged);
    place = moveCards({
        .at = [this](int i) { return chosen.gids[size_t(i)]; },
        .swap = [this](int from, int to) { return move(from, to); },
        .tapped = [this](int i) { openGeneral(i); },
        .reach = 60,
    });
    for (int i = 0; i < Formation::places; ++i) {
        addClickEventListener(slot(i)["btn_General"], [this, i] { choose(i); });
        addClickEventListener(slot(i)["btn_canel"], [this, i] { put(i, 0); });
    }
    UICommon::addEffectFile("bright");
}

void Lineup::clear(int from) {
    cid = from;
    chosen = {};
}

void Lineup::callAll() {
    std::vector<int> garrison;
    for (const auto* general : the<Generals>().getGeneralsByUcid(cid))
        if (canMarch(*general) && hasPlace(*general)) garrison.push_back(general->gid);
    chosen.lineUp(garrison);
    draw();
    lightUp();
}

void Lineup::draw() {
    constexpr int opensSubstitutes = 4;  // an office
    chosen.hasSubstitutes = the<RoleState>().uinfo.office >= opensSubstitutes;
    for (int i = 0; i < Formation::places; ++i) {
        const auto* general = the<Generals>().generalsInfo.find(chosen.gids[size_t(i)]);
        if (chosen.gids[size_t(i)] && !(general && canMarch(*general))) chosen.put(i, 0);
    }
    for (int i = 0; i < Formation::places; ++i) draw(i);
    changed();
}

int64_t Lineup::soldiers() const {
    int64_t all = 0;
    for (const int gid : chosen.gids)
        if (const auto* general = the<Generals>().generalsInfo.find(gid)) all += general->armynum;
    return all;
}

Ui Lineup::slot(int i) const { return Ui(screen->ui[nameOf(i)]); }

bool Lineup::canMarch(const GeneralRecord& general) const {
    return general.armynum && !general.teamid && (!general.cid || general.cid == cid);
}

void Lineup::draw(int i) {
    const auto card = slot(i);
    const int gid = chosen.gids[size_t(i)];
    const bool locked = i >= Formation::fighting && !chosen.hasSubstitutes;
    card["pnl_general"].setVisible(gid);
    card["btn_canel"].setVisible(gid);
    card["btn_General"].setVisible(!gid && !locked);
    card.button("btn_General").setEnabled(chosen.isOpen(i));
    card["lb_close"].setVisible(locked);
    place(screen->ui[nameOf(i)], i);
    if (!gid) return;
    const auto& general = *the<Generals>().generalsInfo.find(gid);
    drawGeneral(card, general);
    drawTroops(card, general.armynum, mostSoldiers(general));
    drawArmSign(card, general.armytype);
}

// One after the other.
void Lineup::lightUp() {
    float wait = 0;
    for (int i = 0; i < Formation::places; ++i) {
        if (!chosen.gids[size_t(i)]) continue;
        auto& card = screen->ui[nameOf(i)];
        auto& light = card.add(make<Armature>("bright"));
        light.setPosition(card.size().middle());
        light.hide();
        light.onEnd([&light](const std::string&) { light.remove(); });
        light.run(
            act::sequence(act::delay(wait += .06f), act::show(), act::call([&light] { light.play(0, Loop::once); })));
    }
}

// ---- What the player does with them

void Lineup::choose(int i) {
    the<SceneMain>().showDialog<DlgExpeditionList>(
        screen->whileShown([this, i](int gid) { put(i, gid); }),
        Candidates{
            .fits = [this](const GeneralRecord& general) { return canMarch(general) && !chosen.stands(general.gid); },
            .wanted = screen->whileShown([] { return true; }),
            .marchFrom = cid,
            .comboMates = chosen.comboMates()});
}

void Lineup::put(int i, int gid) {
    chosen.put(i, gid);
    draw();
}

bool Lineup::move(int from, int to) {
    const auto moved = chosen.move(from, to);
    if (moved == Formation::Move::beside) showTextTip(TEXT("請在合適的範圍內移動"));
    if (moved == Formation::Move::alone) showTextTip(TEXT("當列前後排人數不夠,替補位置無效"));
    draw();
    return moved == Formation::Move::done;
}

void Lineup::openGeneral(int i) const {
    const auto* general = the<Generals>().generalsInfo.find(chosen.gids[size_t(i)]);
    if (general && general->cid) the<SceneMain>().showDialog<DlgGeneral>(general->gid, general->cid);
}
