#include "DlgWorthy.h"

#include <algorithm>

#include "MyContest.h"
#include "core/now.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/people/showLord.h"
#include "game/scene/DlgAlertText.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/store/RoleState.h"

namespace {
constexpr int onPage = 3;
constexpr ptrdiff_t mostAccepted = 2;

std::string slotName(int slot) { return "pnl_hero" + std::to_string(slot + 1); }
}  // namespace

void DlgWorthy::onCreate() {
    if (!build("DlgWorthy.csb")) return;
    on("btn_last", [this] { turn(-1); });
    on("btn_next", [this] { turn(1); });
    on("btn_get", [this] { enlistOrLeave(); });
    for (int slot = 0; slot < onPage; ++slot) {
        auto& place = ui[slotName(slot)];
        place.add(loadItem("DlgWorthyItem.csb"));
        const auto hero = [this, slot]() -> const HeroRecord& { return heroes[size_t(page * onPage + slot)]; };
        const Ui card(place);
        card.on("btn_select", [this, hero] { choose(hero()); });
        card.on("img_role", [this, hero] { showLord(*this, hero().uid); });
    }
}

void DlgWorthy::onShow(const std::vector<HeroRecord>& all, int64_t hall, Act back) {
    closed = std::move(back);
    heroes = all;
    std::erase_if(heroes, [](const auto& hero) { return hero.position == 1; });
    camp = hall;
    page = 0;
    kind = visitor();
    closedForGood = the<MyContest>().contest.employTs <= now();

    ui.label("Text_hTip").setText(kind == Visitor::lord ? TEXT("以下英雄前來投奔您") : TEXT("以下英雄前來投奔此諸侯"));
    ui.label("Text_lTip")
        .setText(kind == Visitor::lord
                     ? TEXT("您最多可接納兩位英雄，納賢截止之前可修改選擇。納賢截止後，已勾選的英雄無法取消。")
                 : kind == Visitor::free ? TEXT("被諸侯接納後，除非諸侯取消接納，否則您將無法轉投他主。")
                                         : "");
    ui["btn_get"].setVisible(kind == Visitor::free);
    arrange();
    draw();
}

// Whoever has been accepted can only look round, here and elsewhere.
DlgWorthy::Visitor DlgWorthy::visitor() const {
    const auto& mine = the<MyContest>();
    const auto& role = mine.role;
    if (!mine.signedUp) return Visitor::other;
    if (role.camp == camp) return role.state != 1 ? Visitor::free : mine.isLord() ? Visitor::lord : Visitor::other;
    return role.camp == 0 && role.state != 2 ? Visitor::free : Visitor::other;
}

void DlgWorthy::arrange() {
    std::ranges::sort(heroes, {}, [](const auto& hero) { return std::tuple(hero.state != 1, hero.joinTs, hero.uid); });
}

void DlgWorthy::turn(int step) {
    page += step;
    draw();
}

void DlgWorthy::draw() {
    const int pages = std::max(1, (int(heroes.size()) + onPage - 1) / onPage);
    page = std::clamp(page, 0, pages - 1);
    ui["btn_last"].setVisible(page > 0);
    ui["btn_next"].setVisible(page < pages - 1);
    ui["lbl_no"].setVisible(heroes.empty());
    setButtonPicture(ui.button("btn_get"), the<MyContest>().role.camp == camp ? 1259 : 1258);
    for (int slot = 0; slot < onPage; ++slot) {
        const auto number = size_t(page * onPage + slot);
        auto& place = ui[slotName(slot)];
        place.setVisible(number < heroes.size());
        if (number < heroes.size()) drawHero(Ui(place), heroes[number]);
    }
}

void DlgWorthy::drawHero(const Ui& slot, const HeroRecord& hero) {
    constexpr Color cream{255, 233, 184}, green{138, 255, 0};
    const bool accepted = hero.state == 1;
    slot.image("img_frame")
        .setPicture(accepted ? "resources/panel/border_1036_1.png" : "resources/panel/border_1036.png");
    slot.image("img_role").setPicture(lordFace(hero.force));
    slot["img_select"].setVisible(accepted);
    slot.label("lb_name").setText(hero.uname);
    slot.label("lb_name").setTextColor(hero.uid == the<RoleState>().uinfo.uid ? green : cream);
    slot["btn_select"].setVisible(kind == Visitor::lord && !(accepted && closedForGood));
}

// ---- The lord chooses

void DlgWorthy::choose(const HeroRecord& hero) {
    if (hero.state == 1) return fire(hero.uid);
    const auto accepted = std::ranges::count(heroes, 1, &HeroRecord::state);
    if (accepted >= mostAccepted) return showTextTip(TEXT("接納人數不能超過2人"));
    if (!closedForGood) return employ(hero.uid);
    constexpr Color sand{216, 169, 117}, cream{243, 229, 192};
    the<SceneMain>().showDialog<DlgAlertText>(
        TEXT_RTE(TEXT("<1>確定接納 <2>{1}<3>  嗎？", hero.uname), {sand, cream, sand}, 25),
        TEXT("一旦接納，將不能捨棄"), whileShown([this, uid = hero.uid] { employ(uid); }));
}

void DlgWorthy::employ(int64_t uid) {
    claim({"Emperor@employ", uid}, {}, [this, uid](const Json&) { setAccepted(uid, true); });
}

void DlgWorthy::fire(int64_t uid) {
    claim({"Emperor@fire", uid}, {}, [this, uid](const Json&) { setAccepted(uid, false); });
}

// They keep their places until the hall is entered again.
void DlgWorthy::setAccepted(int64_t uid, bool accepted) {
    for (auto& hero : heroes)
        if (hero.uid == uid) hero.state = accepted;
    draw();
}

// ---- A hero follows him

void DlgWorthy::enlistOrLeave() {
    const auto own = the<MyContest>().role.camp;
    if (!own) return enlist();
    if (own == camp) return leave();
    showTextTip(TEXT("當前狀態無法進行操作"));
}

void DlgWorthy::enlist() {
    const auto take = [camp = camp](const Json&) { the<MyContest>().follow(camp); };
    claim({"Emperor@enlist", camp}, take, [this](const Json&) {
        const auto& me = the<RoleState>().uinfo;
        heroes.push_back({.uid = me.uid, .uname = me.uname, .force = me.force, .joinTs = now()});
        arrange();
        draw();
    });
}

void DlgWorthy::leave() {
    const auto take = [](const Json&) { the<MyContest>().follow(0); };
    claim({"Emperor@cancel", camp}, take, [this](const Json&) {
        std::erase_if(heroes, [](const auto& hero) { return hero.uid == the<RoleState>().uinfo.uid; });
        draw();
    });
}
