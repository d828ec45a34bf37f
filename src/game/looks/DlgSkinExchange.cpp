#include "DlgSkinExchange.h"

#include "DlgPlayerCitySkins.h"
#include "core/TimeUtils.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/ConfigData.h"

namespace {
constexpr const char* filters[] = {"限時", "未獲得", "已獲得", "全部"};
constexpr Color chosenInk{255, 205, 74, 255}, otherInk{255, 233, 184, 255};

std::string choiceOf(int filter) { return "btn_select" + std::to_string(filter); }
}  // namespace

void DlgSkinExchange::openCities(Dlg& bag) {
    bag.ask({"Outward@getOutward"}, [&bag](const Json& owned) {
        bag.onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(from<std::vector<OutwardRecord>>(owned));
    });
}

void DlgSkinExchange::openFigures(Dlg& bag) {
    bag.ask({"MonarchFigure@getFigure"}, [&bag](const Json& owned) {
        bag.onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(from<std::vector<FigureRecord>>(owned));
    });
}

void DlgSkinExchange::onCreate() {
    if (!build("DlgSkinExchange.csb")) return;
    hear([this](const BelongingsChanged&) { drawTokens(); });
    on("btn_Mainselect", [this] { ui["pnl_select"].setVisible(!ui["pnl_select"].visible()); });
    for (int i = limited; i <= all; ++i) {
        ui.label("Text_select" + std::to_string(i)).setText(TEXT(filters[i]));
        on(choiceOf(i), [this, i] { choose(Filter(i)); });
    }
}

void DlgSkinExchange::onShow(const std::vector<OutwardRecord>& won) {
    std::map<int, int64_t> ends;
    for (const auto& one : won) ends[one.outward] = one.ets;
    std::vector<Look> looks;
    for (const auto& [id, look] : the<ConfigData>().data.cfg_outward)
        looks.push_back({id, look.need, ends.contains(id), ends[id]});
    show(Item::cityToken, std::move(looks));
}

void DlgSkinExchange::onShow(const std::vector<FigureRecord>& won) {
    constexpr int everybodys = 4;
    std::map<int, int64_t> ends;
    for (const auto& one : won) ends[one.figure] = one.ets;
    std::vector<Look> looks;
    for (const auto& [id, look] : the<ConfigData>().data.cfg_monarch_figure)
        if (id > everybodys) looks.push_back({id, look.need, ends.contains(id), ends[id]});
    show(Item::lordToken, std::move(looks));
}

void DlgSkinExchange::show(int tokenItem, std::vector<Look> looks) {
    token = tokenItem;
    catalogue = std::move(looks);
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    for (auto& look : catalogue) look.isOwned &= look.ets < 0 || look.ets > now;
    ui.image("img_token").setPicture(iconPicture(token == Item::cityToken ? 312 : 321));
    drawTokens();
    choose(all);
}

// ---- The catalogue

void DlgSkinExchange::choose(Filter next) {
    filter = next;
    ui["pnl_select"].hide();
    ui.label("Text_select").setText(TEXT(filters[filter]));
    for (int i = limited; i <= all; ++i)
        ui.label("Text_select" + std::to_string(i)).setTextColor(i == filter ? chosenInk : otherInk);
    listed.clear();
    for (auto& look : catalogue)
        if (passes(look)) listed.push_back(&look);
    ui["Text_none"].setVisible(listed.empty());
    drawLooks();
    ui.scroll("scv_list").jumpToTop();
}

bool DlgSkinExchange::passes(const Look& look) const {
    switch (filter) {
        case limited:
            return look.isOwned && look.ets > 0;
        case missing:
            return !look.isOwned;
        case owned:
            return look.isOwned;
        default:
            return true;
    }
}

void DlgSkinExchange::drawTokens() const {
    ui.label("Text_num").setText(std::to_string(the<Bag>().getItemById(token).amount));
}

void DlgSkinExchange::drawLooks() {
    const auto* layout = token == Item::cityToken ? "DlgSkinItem.csb" : "DlgPlayerChangeImgItem2.csb";
    fillList(ui.scroll("scv_list"), layout, int(listed.size()), [this](const Ui& card, int i) {
        const auto& look = *listed[size_t(i)];
        token == Item::cityToken ? drawCity(card, look.id) : drawFigure(card, look.id);
        card.label("Text_need").setText(std::to_string(look.price));
        card["btn_exchange"].setVisible(!look.isOwned);
        card["img_has"].setVisible(look.isOwned);
        card.on("btn_exchange", [this, look] { exchange(look); });
    });
}

void DlgSkinExchange::drawCity(const Ui& card, int id) const {
    const auto& look = *the<ConfigData>().data.cfg_outward.find(id);
    card.label("Text_name").setText(look.name);
    card.image("img_city").setPicture(look.show);
    card.on("pnl_touch", [id] { the<SceneMain>().showDialog<DlgPlayerCitySkins>(id); });
}

void DlgSkinExchange::drawFigure(const Ui& card, int id) const {
    card.image("img_role").setPicture(lordPicture(the<ConfigData>().data.cfg_monarch_figure.find(id)->show));
    card.image("img_back").setPicture(lordLand(id));
}

// The card stays where it is, though the filter wouldn't let it through any more.
void DlgSkinExchange::exchange(const Look& look) {
    const auto* call = token == Item::cityToken ? "Outward@exchangeOutward" : "MonarchFigure@buyFigure";
    const auto count = [paid = token, price = look.price](const Json&) {
        addItem(paid, -price);
        showTextTip(TEXT("兌換成功"));
    };
    claim({call, look.id}, count, [this, id = look.id](const Json&) {
        for (auto& one : catalogue)
            if (one.id == id) one = {id, one.price, true, -1};
        drawLooks();
    });
}
