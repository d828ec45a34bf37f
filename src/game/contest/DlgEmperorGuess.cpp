#include "DlgEmperorGuess.h"

#include <algorithm>

#include "DlgEmperorGuessSelect.h"
#include "core/numbered.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/nobody.h"

namespace {
constexpr size_t places = 4, fewest = 2;
constexpr size_t fewestLeft = 6;  // who still stand when a bet is placed

// In the contest's room the store knows which lords still stand.
std::vector<QuizCampRecord> lordsOfRoom() {
    const auto& known = the<Lords>();
    std::vector<QuizCampRecord> lords;
    for (const auto& [camp, record] : known.Camps) {
        if (camp == nobody) continue;
        const auto members = known.CampsRole.find(camp);
        const auto* lord = members == known.CampsRole.end() || !members->second.contains(1)
                               ? nullptr
                               : known.rolesInfo.find(members->second.at(1));
        lords.push_back({camp, record.uname, lord ? lord->force : 1, record.state});
    }
    return lords;
}

bool seesRoom() { return the<RoleState>().in_watch || the<RoleState>().isEmperor(); }

void askLords(const Screen& view, const std::function<void(const std::vector<QuizCampRecord>&)>& next) {
    if (seesRoom()) return next(lordsOfRoom());
    view.ask({"Emperor@getQuizList"}, [next](const Json& lords) { next(from<std::vector<QuizCampRecord>>(lords)); });
}

const CfgEmperorQuiz* tierOf(size_t picked) {
    return the<ConfigData>().data.cfg_emperor_quiz.find(std::max(int(picked) - 1, 1));
}
}  // namespace

void DlgEmperorGuess::open(const Screen& view) {
    askLords(view, [&view](const std::vector<QuizCampRecord>& lords) {
        view.ask({"Emperor@getMyQuiz"}, [lords](const Json& bets) {
            the<SceneMain>().showDialogNow<DlgEmperorGuess>(from<std::vector<QuizRecord>>(bets), lords);
        });
    });
}

void DlgEmperorGuess::onCreate() {
    for (size_t place = 0; place < places; ++place)
        on(numbered("btn_add", place + 1), [this, place] { choose(place); });
    on("btn_det", [this] { askToBet(); });
    on("btn_reGuess", [this] { begin(); });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("EmperorGuessRule"); });
    hear([this](const GameOver&) {  // the bet may have been decided
        if (!placed) return;
        ask({"Emperor@getMyQuiz"}, [this](const Json& bets) { takeBets(from<std::vector<QuizRecord>>(bets)); });
    });
}

void DlgEmperorGuess::onShow(const std::vector<QuizRecord>& bets, const std::vector<QuizCampRecord>& all) {
    lords = all;
    begin();
    takeBets(bets);
}

void DlgEmperorGuess::takeBets(const std::vector<QuizRecord>& bets) {
    if (bets.empty()) return;
    bet = *std::ranges::max_element(bets, {}, &QuizRecord::id);
    placed = true;
    picks = bet.camp;
    std::erase(picks, 0);
}

void DlgEmperorGuess::begin() {
    bet = {};
    placed = false;
    picks.clear();
    draw();
}

const QuizCampRecord* DlgEmperorGuess::lordOf(int64_t camp) const {
    const auto found = std::ranges::find(lords, camp, &QuizCampRecord::camp);
    return found == lords.end() ? nullptr : &*found;
}

std::vector<QuizCampRecord> DlgEmperorGuess::choices() const {
    auto left = lords;
    std::erase_if(
        left, [this](const auto& lord) { return lord.state || std::ranges::find(picks, lord.camp) != picks.end(); });
    return left;
}

// A lord may have fallen since the player has chosen him.
void DlgEmperorGuess::dropTheFallen() {
    std::erase_if(picks, [this](int64_t camp) { return !lordOf(camp) || lordOf(camp)->state; });
}

// ---- How it looks

void DlgEmperorGuess::draw() {
    enum { running, won, lost };
    if (seesRoom()) lords = lordsOfRoom();
    if (!placed) dropTheFallen();
    const bool runs = placed && bet.state == running;
    for (size_t place = 0; place < places; ++place) drawPlace(place);
    drawAwards();
    drawCost();
    ui["Text_Guessing"].setVisible(runs);
    ui["btn_reGuess"].setVisible(placed && !runs);
    ui["btn_det"].setVisible(!placed);
    ui.button("btn_det").setEnabled(picks.size() >= fewest);
}

void DlgEmperorGuess::drawPlace(size_t place) {
    constexpr int won = 1, lost = 2;
    auto& button = ui.button(numbered("btn_add", place + 1));
    const auto* lord = place < picks.size() ? lordOf(picks[place]) : nullptr;
    if (lord)
        button.setPictures(lordFace(lord->force), lordFace(lord->force));
    else
        setButtonPicture(button, 1017);
    button.setTouchable(!placed);
    ui.label(numbered("Text_name", place + 1)).setText(lord ? lord->uname : "");

    const bool right = bet.state == won || int(place) < bet.step;
    const bool wrong = bet.state == lost && int(place) == bet.step;
    auto& mark = ui.image(numbered("img_true", place + 1));
    mark.setVisible(placed && place < picks.size() && (right || wrong));
    mark.setPicture(right ? "resources/btns/btn_1178_1.png" : "resources/btns/btn_1178_2.png");
}

void DlgEmperorGuess::drawAwards() {
    const auto* tier = picks.size() < fewest ? nullptr : tierOf(picks.size());
    for (size_t i = 0; i < 2; ++i) {
        const auto* award = tier && i < tier->award.size() ? &tier->award[i] : nullptr;
        ui[numbered("img_gift", i + 1)].setVisible(award);
        if (!award) continue;
        ui.image(numbered("img_gift", i + 1)).setPicture(itemPicture(award->itemid));
        ui.label(numbered("Text_num", i + 1)).setText(std::to_string(award->amount));
    }
}

void DlgEmperorGuess::drawCost() {
    const bool builds = !placed && !picks.empty();
    ui["Text_cost"].setVisible(builds);
    ui["Text_cost_tip"].setVisible(builds);
    const auto* tier = tierOf(picks.size());
    if (!builds || !tier) return;
    const auto& [itemid, amount] = tier->cost;
    ui.label("Text_cost").setText(amount ? std::to_string(amount) + itemName(itemid) : TEXT("免費"));
}

// ---- The bet

void DlgEmperorGuess::choose(size_t place) {
    const auto picked = [this, place](int64_t camp) {
        if (place < picks.size())
            picks[place] = camp;
        else
            picks.push_back(camp);
        draw();
    };
    the<SceneMain>().showDialog<DlgEmperorGuessSelect>([this] { return choices(); }, whileShown(picked));
}

void DlgEmperorGuess::askToBet() {
    if (the<RoleState>().isEmperor()) return showTextTip(TEXT("您正在皇帝爭奪戰中征戰，無法競猜"));
    if (choices().size() + picks.size() < fewestLeft) return showTextTip(TEXT("剩餘主公數量過少，競猜已截止"));
    the<SceneMain>().showDialogAlertYesNo(TEXT("確定按此順序競猜嗎？"), whileShown([this] { placeBet(); }));
}

void DlgEmperorGuess::placeBet() {
    if (picks.size() < fewest) return;  // somebody has fallen since he was asked
    const auto& tier = *tierOf(picks.size());
    const auto charge = [cost = tier.cost](const Json&) {
        if (cost.amount) addItem(cost.itemid, -cost.amount);
    };
    const auto show = [this, tier = tier.id, sent = picks](const Json&) {
        bet = {.cfgid = tier, .camp = picks = sent};  // one of them may have fallen since
        placed = true;
    };
    claim({"Emperor@quiz", tier.id, picks}, {.counted = charge, .shown = show, .refused = [this] { lookAgain(); }});
}

void DlgEmperorGuess::lookAgain() {
    askLords(*this, [this](const std::vector<QuizCampRecord>& now) {
        lords = now;
        draw();
    });
}
