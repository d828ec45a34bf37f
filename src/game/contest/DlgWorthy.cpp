#include "DlgWorthy.h"

#include <algorithm>

#include "MyContest.h"
#include "core/now.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/tell.h"
#include "core/toast.h"
#include "game/scene/DlgAlertText.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/wishes.h"
#include "game/store/RoleState.h"

namespace {
constexpr int onPage = 3;
constexpr ptrdiff_t mostAccepted = 2;

std::string slotName(int slot) { return "pnl_hero" + std::to_string(slot + 1); }

bool areEnough() {
    const bool full = std::ranges::count(the<MyContest>().heroes, 1, &HeroRecord::state) >= mostAccepted;
    if (full) showTextTip(TEXT("接納人數不能超過2人"));
    return full;
}

// Accepted heroes stay.
bool isClosedForGood() { return the<MyContest>().contest.employTs <= now(); }
}  // namespace

void DlgWorthy::onCreate() {
    on("btn_last", [this] { turn(-1); });
    on("btn_next", [this] { turn(1); });
    on("btn_get", [this] { enlistOrLeave(); });
    for (int slot = 0; slot < onPage; ++slot) {
        auto& place = ui[slotName(slot)];
        place.add(loadItem("DlgWorthyItem.csb"));
        const Ui card(place);
        card.on("btn_select", [this, slot] {
            if (const auto* hero = heroIn(slot)) choose(*hero);
        });
        card.on("img_role", [this, slot] {
            if (const auto* hero = heroIn(slot)) tell(ShowLord{*this, hero->uid});
        });
    }
    hear([this](const HallsChanged&) { lookAgain(); });
}

void DlgWorthy::onShow(Act back) {
    closed = std::move(back);
    page = 0;
}

// Looks at the player's role, too, as he may have been accepted.
void DlgWorthy::lookAgain() {
    ask({"Emperor@getMyRole"}, [](const Json& role) { the<MyContest>().takeRole(role); });
    const auto take = [hall = the<MyContest>().hall](const Json& heroes) { the<MyContest>().takeHeroes(hall, heroes); };
    ask({"Emperor@getEnlist", the<MyContest>().hall}, take);
}

// An accepted hero can only look round, here and elsewhere.
DlgWorthy::Visitor DlgWorthy::visitor() {
    const auto& mine = the<MyContest>();
    const auto& role = mine.role;
    if (!mine.signedUp) return Visitor::other;
    if (role.camp == mine.hall) return role.state != 1 ? Visitor::free : mine.isLord() ? Visitor::lord : Visitor::other;
    return role.camp == 0 && role.state != 2 ? Visitor::free : Visitor::other;
}

void DlgWorthy::turn(int step) {
    page += step;
    draw();
}

const HeroRecord* DlgWorthy::heroIn(int slot) const {
    const auto& heroes = the<MyContest>().heroes;
    const auto number = size_t(page * onPage + slot);
    return number < heroes.size() ? &heroes[number] : nullptr;
}

void DlgWorthy::draw() {
    const auto& mine = the<MyContest>();
    const int count = int(mine.heroes.size()), pages = std::max(1, (count + onPage - 1) / onPage);
    page = std::clamp(page, 0, pages - 1);
    drawWords();
    ui["btn_last"].setVisible(page > 0);
    ui["btn_next"].setVisible(page < pages - 1);
    ui["lbl_no"].setVisible(!count);
    ui["btn_get"].setVisible(visitor() == Visitor::free);
    setButtonPicture(ui.button("btn_get"), mine.role.camp == mine.hall ? 1259 : 1258);
    for (int slot = 0; slot < onPage; ++slot) {
        const auto* hero = heroIn(slot);
        auto& place = ui[slotName(slot)];
        place.setVisible(hero);
        if (hero) drawHero(Ui(place), *hero);
    }
}

void DlgWorthy::drawWords() const {
    const auto kind = visitor();
    ui.label("Text_hTip").setText(kind == Visitor::lord ? TEXT("以下英雄前來投奔您") : TEXT("以下英雄前來投奔此諸侯"));
    ui.label("Text_lTip")
        .setText(kind == Visitor::lord
                     ? TEXT("您最多可接納兩位英雄，納賢截止之前可修改選擇。納賢截止後，已勾選的英雄無法取消。")
                 : kind == Visitor::free ? TEXT("被諸侯接納後，除非諸侯取消接納，否則您將無法轉投他主。")
                                         : "");
}

void DlgWorthy::drawHero(const Ui& slot, const HeroRecord& hero) {
    const bool accepted = hero.state == 1;
    slot.image("img_frame")
        .setPicture(accepted ? "resources/panel/border_1036_1.png" : "resources/panel/border_1036.png");
    slot.image("img_role").setPicture(lordFace(hero.force));
    slot["img_select"].setVisible(accepted);
    slot.label("lb_name").setText(hero.uname);
    slot.label("lb_name").setTextColor(hero.uid == the<RoleState>().uinfo.uid ? palette("green") : palette("cream"));
    const std::string deed = accepted ? "resources/contest/drop" : "resources/contest/choose";
    slot.button("btn_select").setPictures(deed + ".png", deed + "_1.png");
    slot["btn_select"].setVisible(visitor() == Visitor::lord && !(accepted && isClosedForGood()));
}

// ---- The lord chooses

void DlgWorthy::choose(const HeroRecord& hero) {
    if (hero.state == 1) return fire(hero.uid);
    if (areEnough()) return;
    if (!isClosedForGood()) return employ(hero.uid);
    the<SceneMain>().showDialog<DlgAlertText>(
        TEXT_RTE(TEXT("<1>確定接納 <2>{1}<3>  嗎？"), {palette("bronze"), palette("linen"), palette("bronze")}, 25,
                 {hero.uname}),
        TEXT("一旦接納，將不能捨棄"), whileShown([this, uid = hero.uid] { employ(uid); }));
}

void DlgWorthy::employ(int64_t uid) {
    if (!areEnough()) claim({"Emperor@employ", uid}, [uid](const Json&) { the<MyContest>().setAccepted(uid, true); });
}

void DlgWorthy::fire(int64_t uid) {
    claim({"Emperor@fire", uid}, [uid](const Json&) { the<MyContest>().setAccepted(uid, false); });
}

// ---- A hero follows him

void DlgWorthy::enlistOrLeave() {
    const auto& mine = the<MyContest>();
    const auto hall = mine.hall, own = mine.role.camp;
    if (!own) return claim({"Emperor@enlist", hall}, [hall](const Json&) { the<MyContest>().follow(hall); });
    if (own == hall) return claim({"Emperor@cancel", hall}, [](const Json&) { the<MyContest>().follow(0); });
    showTextTip(TEXT("當前狀態無法進行操作"));
}
