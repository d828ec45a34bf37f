#include "DlgGAdvance.h"

#include <algorithm>

#include "attributeSheet.h"
#include "core/Musicplay.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/drawMostTroops.h"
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
constexpr int star = 1026, noStar = 1413;
constexpr Color enough = palette("cream"), lacks{255, 120, 96};

struct Stat {
    const char* name;
    double GeneralAttrTable::*value;
    int growth;
};
constexpr Stat stats[] = {{"valiant", &GeneralAttrTable::strength, Attr_Name::YongWu_UP},
                          {"lead", &GeneralAttrTable::defence, Attr_Name::TongYu_UP},
                          {"Guile", &GeneralAttrTable::iq, Attr_Name::ZhiMou_UP},
                          {"prestige", &GeneralAttrTable::command, Attr_Name::WeiWang_UP}};

// An orange general's higher stars need an office.
std::string tipFor(const GeneralRecord& general) {
    switch (growth::officeForStar(general, the<ConfigData>().data)) {
        case 3:
            return TEXT("官職達到縣長後才可將橙將進階到3星");
        case 4:
            return TEXT("官職達到縣令後才可將橙將進階到4星");
        default:
            return TEXT("官職達到郡守後才可將橙將進階到5星");
    }
}
}  // namespace

void DlgGAdvance::onCreate() {
    on("btn_adv", [this] { advance(); });
}

const GeneralRecord& DlgGAdvance::general() const { return *the<Generals>().generalsInfo.find(gid); }

void DlgGAdvance::draw() {
    drawGeneral(Ui(ui["pnl_card"]), general());
    drawMostTroops(Ui(ui["pnl_card"]), mostSoldiers(general()));
    drawWorth();
    drawPrice();
}

void DlgGAdvance::drawWorth() {
    const bool rises = general().star < growth::mostStars;
    auto next = general();
    next.star = std::min(next.star + 1, growth::mostStars);
    const auto now = getGeneralAllAttr(general()), then = getGeneralAllAttr(next);
    for (int i = 1; i <= growth::mostStars; ++i) {
        ui.image("img_now" + std::to_string(i)).setPicture(iconPicture(i <= general().star ? star : noStar));
        ui.image("img_next" + std::to_string(i)).setPicture(iconPicture(i <= next.star ? star : noStar));
    }
    for (const auto& [name, value, growth] : stats) {
        const auto draw = [&](const std::string& label, const GeneralAttrTable& worth) {
            ui.label(label + name).setText(textForm(toint(worth.*value)));
            ui.label(label + name + "Up").setText("(+" + textForm(worth[growth]) + ")");
        };
        draw("Text_now", now);
        draw("Text_next", then);
    }
    ui["pnl_nextInfo"].setVisible(rises);
    const auto* kind = the<ConfigData>().data.cfg_general.find(gid);
    ui.label("Text_nowadd").setText(rises && kind ? TEXT("啟動天賦 {1}", talentOf(*kind, next.star)) : "");
}

void DlgGAdvance::drawPrice() {
    const auto& data = the<ConfigData>().data;
    const auto owned = the<Bag>().getItemById(Item::soul).amount;
    const int price = growth::souls(general(), data);
    const bool allowed = the<RoleState>().uinfo.office >= growth::officeForStar(general(), data);
    ui.label("Text_need").setText(TEXT("武魂 {1}", textForm(owned) + " / " + (price ? textForm(price) : "----")));
    ui.label("Text_need").setTextColor(price > owned ? lacks : enough);
    ui.label("Text_advTip").setText(allowed ? "" : tipFor(general()));
    ui["btn_adv"].setVisible(allowed);
    ui.button("btn_adv").setEnabled(price && price <= owned);
}

void DlgGAdvance::advance() {
    const auto count = [](const Json& risen) {
        const auto now = from<GeneralRecord>(risen);
        the<Generals>().updateGenerals(risen);
        addItem(Item::soul, -growth::souls({.gid = now.gid, .star = now.star - 1}, the<ConfigData>().data));
        the<Musicplay>().playEffect("upStar");
        showTextTip(TEXT("進階成功"));
    };
    const auto shown = [this](const Json& risen) {
        const int star = from<GeneralRecord>(risen).star;
        draw();
        shine(ui["pnl_card"], "img_star" + std::to_string(std::clamp(star, 1, growth::mostStars)));
    };
    claim({"General@upStar", gid}, {.counted = count, .shown = shown});
}
