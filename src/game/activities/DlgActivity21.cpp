#include "DlgActivity21.h"

#include "core/UICommon.h"
#include "core/alerts.h"
#include "core/numbered.h"
#include "core/pictures.h"
#include "core/tell.h"
#include "core/toast.h"
#include "engine/Armature.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/countDown.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/Activities.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/wheel.h"
#include "game/store/records/itemClass.h"
#include "wheelRun.h"

static const ActivityPage<DlgActivity21> page(ActivityId::wheel);

namespace {
const auto& chests() { return the<ConfigData>().data.cfg_activity_turntable_time; }
}  // namespace

void DlgActivity21::onCreate() {
    turning = false;
    goldToCome = lit = 0;
    stops.clear();
    on("btn_once", [this] { askToTurn(1); });
    on("btn_five", [this] { askToTurn(wheel::several); });
    on("btn_add", topUp);
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("DlgActivity21"); });
    for (const auto& [turns, chest] : chests()) on(numbered("img_award", turns), [this, turns] { fetchChest(turns); });
    ui.label("Text_price").setText(TEXT("每次{1}元寶，贈計策包一個", wheel::price));
    drawCells();
}

// ---- The page

void DlgActivity21::drawCells() {
    const std::map<int, int> tags = {{1, 1244}, {2, 1243}, {10, 1215}};
    constexpr int treasure = 2;
    UICommon::addEffectFile("Icon_flash");
    for (const auto& [id, prize] : the<ConfigData>().data.cfg_activity_turntable_turn) {
        auto& cell = ui[numbered("img_cell", id)];
        const Ui field(cell);
        drawAward(field.image("img_item"), field.label("Text_count"), prize.awards);
        const auto tag = tags.find(prize.tag);
        field["img_tag"].setVisible(tag != tags.end());
        if (tag != tags.end()) field.image("img_tag").setPicture(iconPicture(tag->second));
        if (prize.tag != treasure) continue;
        auto& flash = cell.add(make<Armature>("Icon_flash"));
        flash.setPosition(cell.size().middle());
        flash.setScale(.8f);
        flash.play("Animation1", Loop::forever);
    }
}

void DlgActivity21::draw() {
    drawPeriod("lb_time");
    auto& time = ui.label("lb_time");
    auto period = time.text();
    time.setText(period.insert(period.find('-') + 1, "\n"));  // its column is narrow
    time.setScale(1.f);
    drawTurns();
    drawChests();
}

void DlgActivity21::drawTurns() {
    const int turns = activity->turntable.finishTime;
    const bool isFree = !turns;
    ui.bar("LoadingBar").setPercent(100.f * float(turns) / wheel::mostTurns);
    ui.label("Text_51").setText(TEXT("{1}/{2}次", turns, wheel::mostTurns));
    ui.label("lb_yuanbao").setText(std::to_string(the<RoleState>().uinfo.money - goldToCome));
    for (const auto* name : {"Text_70", "Text_71", "Text_30"}) ui[name].setVisible(isFree);
    for (const auto* name : {"lb_rufreshTime", "Text_54"}) ui[name].setVisible(!isFree);
    countDown(ui.label("lb_rufreshTime"), nextGameDay(the<TimeUtils>().getUnixTimeStamp()));
    ui.button("btn_once").setEnabled(wheel::allows(turns, 1));
    ui.button("btn_five").setEnabled(wheel::allows(turns, wheel::several));
}

void DlgActivity21::drawChests() {
    for (const auto& chest : tiers()) {
        const auto of = [&](const char* name) { return numbered(name, chest.key); };
        const bool isReady = chest.state == Tier::ready;
        const auto& prize = chest.awards.front();
        ui.image(of("img_award"))
            .setPicture(isReady ? "resources/activity/icon_16_01.png" : "resources/icons/icon_072.png");
        ui[of("img_award")].setTouchable(isReady);
        ui[of("img_flag")].setVisible(chest.state == Tier::fetched);
        ui.image(of("img_awarditem")).setPicture(itemPicture(prize.itemid));
        ui.label(of("Text_num")).setText(TEXT("x{1}", prize.amount));
        ui.label(of("Text_v")).setText(TEXT("{1}次", chest.key));
    }
}

void DlgActivity21::fetchChest(int turns) {
    for (const auto& chest : tiers())
        if (chest.key == turns) fetch(chest, {"Award@fetchTurntable", turns});
}

void DlgActivity21::thank(const Rewards& rewards) const { addItemArry(rewards); }

// ---- A turn

void DlgActivity21::askToTurn(int turns) {
    if (turning) return showTextTip(TEXT("正在滾動中，請稍後再試"));
    if (!activity->turntable.finishTime) return turn(turns);
    ::tell(Question{.title = TEXT("轉盤奪寶"),
                    .text = turns == 1 ? TEXT("確定消耗{1}元寶購買計策錦囊*1，並進行一次奪寶？", wheel::price)
                                       : TEXT("確定消耗{1}元寶購買計策錦囊*5，並進行五次奪寶？", wheel::price * turns),
                    .yes = whileShown([this, turns] { turn(turns); })});
}

// A new day may begin before he agrees: its first turn is free, and can only be a single one.
void DlgActivity21::turn(int turns) {
    if (turning || !wheel::allows(activity->turntable.finishTime, turns)) return;
    turning = true;
    const bool isFree = !activity->turntable.finishTime;
    const auto prizesIn = [](const Json& cells) {
        Prizes prizes;
        for (const int cell : from<std::vector<int>>(cells))
            if (const auto* prize = the<ConfigData>().data.cfg_activity_turntable_turn.find(cell))
                prizes.push_back(prize);
        return prizes;
    };
    const auto take = [=](const Json& cells) {
        const auto prizes = prizesIn(cells);
        const auto count = int(prizes.size());
        the<Activities>().change(ActivityId::wheel, [&](Activity& own) { own.turntable.finishTime += count; });
        Rewards won;
        for (const auto* prize : prizes)
            won.push_back({.itemid = prize->awards.itemid, .amount = prize->awards.amount});
        receive(won);
        addItemArry({{.itemid = Item::money, .amount = isFree ? 0 : -wheel::price * count},
                     {.itemid = wheel::gift, .amount = count}});
    };
    claim({"Award@turntable", int(!isFree), turns}, {.counted = take,
                                                     .shown = [=, this](const Json& cells) { run(prizesIn(cells)); },
                                                     .refused = [this] { turning = false; }});
}

void DlgActivity21::run(const Prizes& prizes) {
    turning = true;
    std::vector<int> cells;
    for (const auto* prize : prizes) {
        cells.push_back(prize->id);
        if (prize->awards.itemid == Item::money) goldToCome += prize->awards.amount;
    }
    for (const auto& [cell, times] : std::exchange(stops, {})) mark(cell);
    if (cells.empty()) return void(turning = false);

    const float pace = cells.size() == 1 ? .02f : .03f;
    const auto steps = wheelRun(cells);
    const auto seconds = pace * float(steps.size());
    const auto show = [this, steps, shown = size_t(0)](float way) mutable {
        for (const auto now = size_t(way * float(steps.size())); shown < std::min(now, steps.size()); ++shown) {
            light(steps[shown].cell);
            if (!steps[shown].stops) continue;
            ++stops[steps[shown].cell];
            mark(steps[shown].cell);
        }
    };
    ui["img_pointer"].run(act::sequence(act::follow(seconds, show), act::call([this, prizes] { tell(prizes); })));
}

// The fields where it has stopped stay lit.
void DlgActivity21::light(int cell) {
    const auto draw = [this](int number, bool bright) {
        ui.image(numbered("img_cell", number))
            .setPicture(bright ? "resources/panel/border_1069_1.png" : "resources/panel/border_1069.png");
    };
    if (lit && !stops.contains(lit)) draw(lit, false);
    lit = cell;
    draw(cell, true);
    const float turned = 360.f / wheelCells * float(cell - 1);
    ui["img_pointer"].setRotation(turned);
    ui["pnl_gleam"].show();
    ui["pnl_gleam"].setRotation(turned);
}

void DlgActivity21::mark(int cell) {
    const Ui field(ui[numbered("img_cell", cell)]);
    const auto found = stops.find(cell);
    const int times = found == stops.end() ? 0 : found->second;
    field["img_times"].setVisible(times > 1);
    if (times > 1) field.image("img_digit").setPicture(numbered("resources/icons/f_", times) + ".png");
    if (!times) ui.image(numbered("img_cell", cell)).setPicture("resources/panel/border_1069.png");
}

void DlgActivity21::tell(const Prizes& prizes) {
    turning = false;
    goldToCome = 0;
    drawTurns();
    std::vector<std::pair<int, int64_t>> won;  // the same things together
    for (const auto* prize : prizes) {
        const auto& [itemid, amount] = prize->awards;
        const auto same = std::ranges::find(won, itemid, [](const auto& entry) { return entry.first; });
        if (same == won.end())
            won.emplace_back(itemid, amount);
        else
            same->second += amount;
    }
    const auto words = [](const auto& entry) { return TEXT("獲得{1}個{2}", entry.second, itemName(entry.first)); };
    if (prizes.size() == 1) return showTextTip(words(won.front()));
    RteList lines;
    for (const auto& entry : won) lines.push_back({words(entry) + " ", 25});
    ::tell(Question{.title = TEXT("轉盤奪寶"), .rich = lines, .onlyYes = true});
}
