#include "DlgTroops.h"

#include <algorithm>

#include "DlgArmJiJie.h"
#include "DlgGeneral.h"
#include "DlgUseItem.h"
#include "core/Musicplay.h"
#include "core/palette.h"
#include "core/toast.h"
#include "engine/Settings.h"
#include "engine/guard.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/scene/moveCards.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigTactics.h"
#include "game/store/formulas/cityPlaces.h"
#include "game/store/marches.h"
#include "game/store/news.h"
#include "game/store/reserves.h"
#include "game/store/words/names.h"
#include "provisions.h"

namespace {
const GeneralRecord& generalOf(int gid) { return *the<Generals>().generalsInfo.find(gid); }
}  // namespace

void DlgTroops::onCreate() {
    place = moveCards({
        .at = [this](int i) { return i < int(gids.size()) ? gids[size_t(i)] : 0; },
        .swap = [this](int from, int to) { return exchange(from, to); },
        .tapped = [this](int i) { the<SceneMain>().showDialog<DlgGeneral>(gids[size_t(i)], cid); },
    });
    on("btn_close", [this] {
        onClose();
        tell(StepDone{});
    });
    on("btn_DI", [this] { allot(); });
    on("btn_dissolve", [this] { dismiss(); });
    on("btn_conscription", [this] {
        the<SceneMain>().showDialog<DlgUseItem>(Haste{ConfigTactics::ZBMM, cid});
        tell(StepDone{});
    });
    on("btn_armJiJie", [this] { the<SceneMain>().showDialog<DlgArmJiJie>(cid); });
    on("btn_carry", [this] { leave(true); });
    on("btn_march", [this] { leave(false); });
    on("btn_Mainselect", [this] { ui["pnl_select"].setVisible(!ui["pnl_select"].visible()); });
}

void DlgTroops::onShow(int shown, bool behindIsList) {
    cid = shown;
    fromList = behindIsList;
    exchanged = 0;
    ui["pnl_select"].hide();
    ui.label("Text_city").setText(TEXT("{1}駐軍", cityName(cid)));
    ui.scroll("scv_general").jumpToTop();
}

void DlgTroops::draw() {
    if (!isHeld(cid)) return onClose();
    const bool luoyang = the<RoleState>().isLYC();
    for (const auto* button : {"btn_DI", "btn_dissolve"}) ui[button].setVisible(!luoyang || isMainCity(cid));
    for (const auto* button : {"btn_conscription", "btn_armJiJie"}) ui[button].setVisible(!luoyang);
    ui["btn_carry"].setVisible(!luoyang && !fromList);
    ui["btn_march"].setVisible(!fromList);
    drawReserve();
    drawGarrison();
    drawQueues();
}

void DlgTroops::drawReserve() {
    const auto limit = getReserveLimit();
    const auto [left, allowed] = conscriptionsToday();
    const int reserve = garrisonIn(cid).reserve.whole();
    const double filled = the<RoleState>().isLYC() ? isMainCity(cid) : limit > 0 ? reserve / limit : 0;
    ui.label("Text_ready").setText(reserveText(cid, reserve));
    ui.bar("bar_ready").setPercent(float(100 * std::clamp(filled, 0., 1.)));
    ui.label("Text_conscription").setText("(" + std::to_string(left) + "/" + std::to_string(allowed) + ")");
}

void DlgTroops::drawGarrison() {
    std::vector<int> standing, at;
    for (const auto* general : garrisonOf(cid)) {
        standing.push_back(general->gid);
        at.push_back(general->pos);
    }
    // While an exchange is awaited, the store may have old places: the answer to an earlier one tells them.
    if (!exchanged || !std::ranges::is_permutation(gids, standing)) {
        gids = std::move(standing);
        places = std::move(at);
    }
    ui["Text_empty"].setVisible(gids.empty());
    fillList(
        ui.scroll("scv_general"), "DlgGeneralItem.csb", int(gids.size()),
        [this](const Ui& card, int i) { drawCard(card, i); }, cardsAtOnce);
}

void DlgTroops::drawCard(const Ui& card, int i) const {
    const auto& general = generalOf(gids[size_t(i)]);
    drawGeneral(card, general);
    drawTroops(card, general.armynum, mostSoldiers(general));
    drawArmSign(card, general.armytype);
    place(card["pnl_node"], i);
}

// ---- Orders

Levy DlgTroops::levy() const { return nextLevy(garrisonOf(cid), garrisonIn(cid).reserve.whole()); }

void DlgTroops::allot() {
    const auto& user = the<RoleState>();
    const auto [called, price] = levy();
    if (gids.empty()) return showTextTip(TEXT("沒有空閒武將"));
    if (called.empty() && gids.size() < marching::mostArmies) return void(tell(StepDone{}));
    if (called.empty()) return showTextTip(TEXT("您的城池最多容納18支隊伍"));
    if (price > user.uinfo.coin && !user.isLYC())
        return the<SceneMain>().showDialog<DlgUseItem>(
            Haste{ConfigTactics::CYGG, cid, whileShown([this] { return levy().price; })},
            whileShown([this](const Json&) { allot(); }));
    claim({"General@allotAll", cid, ownArms, called}, [price = price](const Json&) {
        the<Musicplay>().playEffect("DI");
        if (price && !the<RoleState>().isLYC()) tellCopperPaid(price);
        tell(StepDone{});
    });
}

void DlgTroops::dismiss() {
    if (std::ranges::none_of(gids, [](int gid) { return generalOf(gid).armynum; }))
        return showTextTip(TEXT("沒有武將正在帶兵"));
    claim({"General@autoDismiss", cid}, [](const Json&) { the<Musicplay>().playEffect("autoDissolve"); });
}

// The cards change their places at once; if the server refuses, they go back.
bool DlgTroops::exchange(int from, int to) {
    const auto leads = [this](int i) {
        if (i < 0 || i >= int(gids.size())) return false;
        const auto& general = generalOf(gids[size_t(i)]);
        return general.armynum && stands(general);
    };
    if (!leads(from) || !leads(to)) {
        showTextTip(TEXT("請與已經配過兵的武將進行交換"));
        return false;
    }
    const int one = gids[size_t(from)], other = gids[size_t(to)];
    std::swap(gids[size_t(from)], gids[size_t(to)]);
    exchanged = turn();
    const auto answered = [this, last = exchanged](const auto&...) {
        if (exchanged == last) exchanged = 0;
    };
    const auto counted = [one, other, first = places[size_t(from)], second = places[size_t(to)]](const Json&) {
        for (const auto& [gid, pos] : {std::pair(one, second), {other, first}})
            if (stands(generalOf(gid)))  // he may have left meanwhile
                the<Generals>().updateGenerals({{"uid", the<RoleState>().uinfo.uid}, {"gid", gid}, {"pos", pos}});
    };
    claim({"General@exchangePos", one, other},
          {.counted = counted, .shown = answered, .refused = answered, .wish = exchanged});
    drawGarrison();
    return true;
}

void DlgTroops::leave(bool transport) {
    if (!transport && std::ranges::none_of(gids, [](int gid) { return generalOf(gid).armynum; }))
        return showTextTip(TEXT("請先給武將補兵"));
    if (transport && targetsFrom(cid, true).empty()) return showTextTip(TEXT("沒有可以運輸到的城池"));
    onClose();
    tell(ChooseTarget{cid, transport});
    if (!transport) tell(StepDone{});
}

// ---- The order of those who wait

void DlgTroops::drawQueues() {
    constexpr size_t worthSorting = 30;
    constexpr Color chosen = palette("orange"), other{164, 133, 93};
    ui["btn_Mainselect"].setVisible(the<Generals>().generalsInfo.size() >= worthSorting);
    const auto* current = the<Queues>().allGeneralsQueue.find(the<Queues>().selectQueue);
    ui.label("Text_select").setText(current && !current->name.empty() ? current->name : TEXT("無效隊列"));

    std::vector<QueueRecord> queues;
    for (const auto& [pos, queue] : the<Queues>().allGeneralsQueue) queues.push_back(queue);
    constexpr float row = 44, edges = 16;
    ui["pnl_select"].setSize({ui["pnl_select"].width(), edges + row * float(queues.size())});
    ui["pnl_select"].layOut();
    fillList(ui.scroll("scv_queues"), "DlgTroopsQueue.csb", int(queues.size()), [=, this](const Ui& row, int i) {
        const auto& queue = queues[size_t(i)];
        row.label("Text_name").setText(queue.name);
        row.label("Text_name").setTextColor(queue.pos == the<Queues>().selectQueue ? chosen : other);
        row.on("btn_select", [this, pos = queue.pos] { chooseQueue(pos); });
    });
}

void DlgTroops::chooseQueue(int queue) {
    ui["pnl_select"].hide();
    if (queue == the<Queues>().selectQueue) return;
    the<Queues>().selectQueue = queue;
    Settings::set("queue" + std::to_string(the<RoleState>().uinfo.uid), queue);
    draw();
    ui.scroll("scv_general").jumpToTop();
}
