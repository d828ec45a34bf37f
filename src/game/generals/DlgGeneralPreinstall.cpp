#include "DlgGeneralPreinstall.h"

#include <algorithm>

#include "DlgQueueName.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/drawMostTroops.h"
#include "game/scene/fillList.h"
#include "game/scene/moveCards.h"
#include "game/store/Generals.h"
#include "game/store/Queues.h"
#include "game/store/UserAttribute.h"
#include "game/store/places.h"

namespace {
constexpr int most = 27, inRow = 3;

const GeneralRecord* ownGeneral(int gid) { return the<Generals>().generalsInfo.find(gid); }

void drawCard(const Ui& card, const GeneralRecord& general) {
    drawGeneral(card, general);
    drawMostTroops(card, mostSoldiers(general));
}

// Lieutenants go where their lord goes.
bool canStand(int gid) {
    const auto* general = ownGeneral(gid);
    return general && !general->lord;
}
void sendAway(std::vector<int>& gids) {
    std::ranges::replace_if(
        gids, [](int gid) { return !canStand(gid); }, 0);
}
}  // namespace

void DlgGeneralPreinstall::onCreate() {
    on("btn_init", [this] { clearPlaces(); });
    on("btn_chanel", [this] { onClose(); });
    on("btn_save", [this] { save(); });
    place = moveCards({
        .at = [this](int i) { return i < int(places.size()) ? places[size_t(i)] : 0; },
        .swap = [this](int from, int to) { return swap(from, to); },
    });
}

void DlgGeneralPreinstall::onShow(int which, const std::string& called, Act then) {
    closed = std::move(then);
    number = which;
    name = called;
    ui.label("Text_title").setText(name);
    const auto* saved = the<Queues>().allGeneralsQueue.find(number);
    places = saved ? saved->gids : std::vector<int>();
    sendAway(places);
    dropEmptyEnd(places);
    ui.scroll("scv_general").jumpToTop();
    ui.scroll("scv_need").jumpToTop();
}

void DlgGeneralPreinstall::draw() {
    sendAway(places);
    const auto standing = places.size() - size_t(std::ranges::count(places, 0));
    ui.label("Text_count").setText(TEXT("武將 {1}", std::to_string(standing) + "/" + std::to_string(most)));
    ui["text_empty"].setVisible(places.empty());
    drawPlaces();
    drawOthers();
}

void DlgGeneralPreinstall::drawPlaces() {
    fillList(ui.scroll("scv_general"), "DlgGeneralPreinstallItem.csb", int(places.size()),
             [this](const Ui& row, int i) {
                 const auto* general = ownGeneral(places[size_t(i)]);
                 row.label("Text_row").setText(i % inRow ? "" : std::to_string(i / inRow + 1));
                 row["pnl_node"].setVisible(general);
                 if (general) drawCard(Ui(row["pnl_node"]), *general);
                 row.on("btn_canel", [this, i] { remove(i); });
                 place(row["pnl_place"], i);
             });
}

// Those who can be added, the best first. Benched ones keep a place that they have, but get none.
void DlgGeneralPreinstall::drawOthers() {
    std::vector<const GeneralRecord*> others;
    for (const auto& [gid, general] : the<Generals>().generalsInfo)
        if (!general.lord && !general.hide && !std::ranges::count(places, gid)) others.push_back(&general);
    std::ranges::sort(others, {}, [](const GeneralRecord* general) {
        return std::tuple(-qualityOf(general->gid), -general->level, general->gid);
    });
    std::vector<int> gids;
    for (const auto* general : others) gids.push_back(general->gid);

    fillList(
        ui.scroll("scv_need"), "DlgGeneralPreinstallOther.csb", int(gids.size()),
        [this, gids](const Ui& row, int i) {
            const int gid = gids[size_t(i)];
            if (const auto* general = ownGeneral(gid)) drawCard(Ui(row["pnl_node"]), *general);
            row.on("pnl_place", [this, gid] { add(gid); });
        },
        cardsAtOnce);
}

// ---- What changes it

bool DlgGeneralPreinstall::swap(int from, int to) {
    std::swap(places[size_t(from)], places[size_t(to)]);
    drawPlaces();
    return true;
}

void DlgGeneralPreinstall::add(int gid) {
    if (std::ranges::count(places, gid)) return;
    const auto free = std::ranges::find(places, 0);
    if (free == places.end() && int(places.size()) >= most) return showTextTip(TEXT("您的隊列已經滿了"));
    const auto index = free - places.begin();
    free == places.end() ? places.push_back(gid) : void(*free = gid);
    draw();

    auto& list = ui.scroll("scv_general");
    const float rows = float((places.size() + inRow - 1) / inRow), row = float(index / inRow);
    if (rows > 1) list.scrollTo(100 * row / (rows - 1), .3f);
}

void DlgGeneralPreinstall::remove(int place) {
    places[size_t(place)] = 0;
    draw();
}

void DlgGeneralPreinstall::clearPlaces() {
    places.clear();
    draw();
}

void DlgGeneralPreinstall::save() {
    auto order = places;
    dropEmptyEnd(order);
    the<SceneMain>().showDialog<DlgQueueName>(QueueRecord{number, order, name});
}
