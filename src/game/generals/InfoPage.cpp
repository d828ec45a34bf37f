#include "InfoPage.h"

#include <algorithm>

#include "DlgGAdvance.h"
#include "DlgGeneralAwaken.h"
#include "DlgGeneralEquip.h"
#include "DlginfoGeneral.h"
#include "core/Musicplay.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "equipping.h"
#include "game/scene/DlgItemTip.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Generals.h"
#include "game/store/RoleState.h"
#include "game/store/UserAttribute.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/growth.h"
#include "game/store/records/itemClass.h"
#include "shine.h"

namespace {
constexpr const char* slots[] = {"btn_weapon", "btn_ride", "btn_other"};

std::string ofPrice(int64_t owned, int price) { return textForm(owned) + (price ? " / " + textForm(price) : ""); }

void fillBar(const Ui& ui, const char* bar, int64_t owned, int price) {
    ui.bar(bar).setPercent(price ? std::min(100.f, 100.f * float(owned) / float(price)) : 100);
}

int64_t amountOf(int itemid) { return std::max<int64_t>(0, the<Bag>().getItemById(itemid).amount); }

// A number that has changed stands out for a moment.
void change(Label& label, const std::string& text, bool shows) {
    if (label.text() == text) return;
    label.setText(text);
    if (shows) label.run(act::sequence(act::scaleTo(.1f, 1.3f), act::scaleTo(.2f, 1)));
}

bool awakensNext(const DlginfoGeneral& dialog) {
    const auto& kind = dialog.kind();
    return dialog.general().star >= growth::mostStars && kind.quality == growth::orange && kind.awakenId;
}
}  // namespace

void InfoPage::create() {
    const auto tell = [this](const char* widget, const std::string& name, const std::string& words) {
        dialog.on(widget, [this, widget, name, words] {
            the<SceneMain>().showDialog<DlgItemTip>(dialog.ui[widget], TEXT(name), TEXT(words));
        });
    };
    tell("pnl_attr", "屬性",
         "武勇提升物理攻擊，統御提升物理防禦，智謀提升計策攻防，威望決定帶兵上限。綠字為每級成長，資質為成長總和。");
    tell("pnl_exp", "儲備經驗", "擊殺敵軍可以獲得儲備經驗");
    dialog.on("btn_upgrade", [this] { upgrade(); });
    dialog.on("btn_advance", [this] { advance(); });
    for (int slot = 1; slot <= 3; ++slot)
        dialog.on(slots[slot - 1],
                  [this, slot] { the<SceneMain>().showDialog<DlgGeneralEquip>(dialog.general().gid, slot); });
}

void InfoPage::draw() {
    drawWorth();
    drawLevel();
    drawStars();
    drawEquips();
}

void InfoPage::drawWorth() {
    const auto worth = getGeneralAllAttr(dialog.general());
    const auto& ui = dialog.ui;
    const bool same = std::exchange(drawn, dialog.general().gid) == dialog.general().gid;
    const auto stat = [&](const std::string& label, double value, int growth) {
        change(ui.label(label), textForm(toint(value)), same);
        ui.label(label + "Up").setText("(+" + textForm(worth[growth]) + ")");
    };
    stat("Text_valiant", worth.strength, Attr_Name::YongWu_UP);
    stat("Text_lead", worth.defence, Attr_Name::TongYu_UP);
    stat("Text_Guile", worth.iq, Attr_Name::ZhiMou_UP);
    stat("Text_prestige", worth.command, Attr_Name::WeiWang_UP);
    change(ui.label("Text_quality"), textForm(worth.all_up), same);
    change(ui.label("Text_troop"), textForm(worth[Attr_Name::DaiBingShangXianShu]), same);
}

void InfoPage::drawLevel() {
    const auto& ui = dialog.ui;
    const auto owned = amountOf(Item::generalExp);
    const int price = growth::experience(dialog.general(), the<ConfigData>().data);
    ui.label("Text_level").setText(TEXT("等級 {1}", dialog.general().level));
    ui.label("Text_exp").setText(price ? TEXT("儲備經驗 {1}", ofPrice(owned, price)) : TEXT("已滿級"));
    fillBar(ui, "bar_exp", owned, price);
}

void InfoPage::drawStars() {
    const auto& ui = dialog.ui;
    const auto& general = dialog.general();
    const auto owned = amountOf(Item::soul);
    const int price = growth::souls(general, the<ConfigData>().data);
    for (int star = 1; star <= growth::mostStars; ++star)
        ui.image("img_start" + std::to_string(star)).setPicture(iconPicture(star <= general.star ? 1026 : 1413));
    ui.label("Text_wuhuan").setText(TEXT("擁有武魂：{1}", ofPrice(owned, price)));
    fillBar(ui, "bar_soul", owned, price);
    setButtonPicture(ui.button("btn_advance"), awakensNext(dialog) ? 1307 : 1261);
}

void InfoPage::drawEquips() {
    const int gid = dialog.general().gid;
    for (int slot = 1; slot <= 3; ++slot) {
        const auto* piece = wornBy(gid, slot);
        drawSlot(dialog.ui["img_equip" + std::to_string(slot)], gid, slot);
        dialog.ui.label("lb_equip" + std::to_string(slot)).setText(piece ? itemName(piece->equip) : "");
    }
}

void InfoPage::upgrade() {
    const auto& general = dialog.general();
    if (the<RoleState>().uinfo.level <= general.level) return showTextTip(TEXT("武將等級不能超過君主等級"));
    const auto count = [](const Json& risen) {
        const auto now = from<GeneralRecord>(risen);
        the<Generals>().updateGenerals(risen);
        addItem(Item::generalExp, -growth::experience({.level = now.level - 1}, the<ConfigData>().data));
        the<Musicplay>().playEffect("upGeneral");
        showTextTip(TEXT("恭喜您升級成功"));
    };
    const auto shown = [this, gid = general.gid](const Json&) {
        if (dialog.general().gid != gid) return;
        dialog.draw();
        shine(dialog.ui["pnl_card"], "Text_Lv");
    };
    dialog.claim({"General@upgrade", general.gid}, {.counted = count, .shown = shown});
}

void InfoPage::advance() {
    const int gid = dialog.general().gid;
    if (awakensNext(dialog)) return the<SceneMain>().showDialog<DlgGeneralAwaken>(gid);
    the<SceneMain>().showDialog<DlgGAdvance>(gid);
}
