#include "DlgFriendArray.h"

#include "core/UICommon.h"
#include "core/palette.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/drawMostTroops.h"
#include "game/scene/faces.h"
#include "game/scene/moveCards.h"
#include "game/store/Challenges.h"
#include "game/store/Friends.h"
#include "game/store/Generals.h"
#include "game/store/UserAttribute.h"
#include "game/troops/DlgExpeditionList.h"
#include "tables/battles.h"

namespace {
// "type,gid;..." place by place. Generals whom the player has lost leave an empty one.
std::vector<int> gidsIn(const std::string& saved) {
    std::vector<int> gids;
    for (const auto& entry : split(saved, ";")) {
        const auto fields = split(entry, ",");
        const int gid = fields.size() > 1 ? toint(fields[1]) : 0;
        gids.push_back(the<Generals>().generalsInfo.find(gid) ? gid : 0);
    }
    return gids;
}

std::string nameOf(int place) { return "slot" + std::to_string(place + 1); }
}  // namespace

void DlgFriendArray::onCreate() {
    on("btn_save", [this] { save([](const Json&) { showTextTip(TEXT("保存陣容成功")); }); });
    on("btn_expedition", [this] { save([this](const Json&) { challenge(); }); });
    place = moveCards({
        .at = [this](int i) { return formation.gids[size_t(i)]; },
        .swap = [this](int from, int to) { return move(from, to); },
        .reach = 70,
    });
    for (int i = 0; i < Formation::places; ++i) {
        slot(i).on("btn_General", [this, i] { choose(i); });
        slot(i).on("btn_canel", [this, i] { put(i, 0); });
    }
}

void DlgFriendArray::onShow(const std::string& saved, int64_t friendly, Act back) {
    closed = std::move(back);
    uid = friendly;
    formation = {.hasSubstitutes = true};
    formation.lineUp(gidsIn(saved));
}

// ---- The order

Ui DlgFriendArray::slot(int i) const { return Ui(ui[nameOf(i)]); }

// Closes if the other is no friend any more.
void DlgFriendArray::draw() {
    const auto& friends = the<Friends>().FriendList;
    const auto other = friends.find(uid);
    if (other == friends.end()) return onClose();
    ui.image("img_head").setPicture(lordFace(other->second.force));
    ui.label("lb_name").setText(other->second.uname);
    for (int i = 0; i < Formation::places; ++i)
        if (const int gid = formation.gids[size_t(i)]; gid && !the<Generals>().generalsInfo.find(gid))
            formation.put(i, 0);  // he has left meanwhile
    for (int i = 0; i < Formation::places; ++i) drawSlot(i);
    drawCombos();
}

void DlgFriendArray::drawSlot(int i) {
    const auto card = slot(i);
    const auto* general = the<Generals>().generalsInfo.find(formation.gids[size_t(i)]);
    card["pnl_general"].setVisible(general);
    card["btn_canel"].setVisible(general);
    card["btn_General"].setVisible(!general);
    card.button("btn_General").setEnabled(formation.isOpen(i));
    place(ui[nameOf(i)], i);
    if (!general) return;
    drawGeneral(card, *general);
    drawMostTroops(card, mostSoldiers(*general));
}

// A few stand in one column, more in two.
void DlgFriendArray::drawCombos() const {
    constexpr size_t column = 5;
    constexpr float line = 25;
    const auto combos = formation.combos();
    const bool isLong = combos.size() > column;
    ui["lb_none"].setVisible(combos.empty());
    ui["node_comb"].setX(isLong ? 90 : 170);
    for (const auto* part : {"node_comb", "node_comb_1"}) ui[part].removeChildren();
    for (size_t i = 0; i < combos.size(); ++i) {
        auto& name = ui[i < column ? "node_comb" : "node_comb_1"].add(
            UICommon::createRichText1({{combos[i]->name, 20, palette("orange")}}));
        name.setPosition({0, -line * float(i % column)});
    }
}

void DlgFriendArray::choose(int i) {
    const auto isFree = [this](const GeneralRecord& general) {
        return !general.lord && !formation.stands(general.gid);
    };
    the<SceneMain>().showDialog<DlgExpeditionList>(whileShown([this, i](int gid) { put(i, gid); }),
                                                   Candidates{.fits = isFree, .comboMates = formation.comboMates()});
}

void DlgFriendArray::put(int i, int gid) {
    formation.put(i, gid);
    draw();
}

bool DlgFriendArray::move(int from, int to) {
    const auto moved = formation.move(from, to);
    if (moved == Formation::Move::beside) showTextTip(TEXT("請在合適的範圍內移動"));
    if (moved == Formation::Move::alone) showTextTip(TEXT("當列前後排人數不夠,替補位置無效"));
    draw();
    return moved == Formation::Move::done;
}

// ---- The challenge

void DlgFriendArray::save(Answered saved) {
    if (formation.gids == Formation::Gids{}) return showTextTip(TEXT("陣容不能為空"));
    ask({"Challenge@saveArray", formation.gids}, std::move(saved));
}

// The friends' list leads to the battle while it goes on.
void DlgFriendArray::challenge() {
    const auto counted = [uid = uid](const Json& battle) {
        the<Challenges>().began(uid, from<ChallengeReport>(battle).bid);
    };
    claim({"Challenge@challenge", uid}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
