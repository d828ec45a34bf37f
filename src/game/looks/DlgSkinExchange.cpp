#include "DlgSkinExchange.h"

#include "DlgPlayerCitySkins.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/Looks.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"

namespace {
constexpr const char* filters[] = {"限時", "未獲得", "已獲得", "全部"};
constexpr Color chosenInk = palette("gold"), otherInk = palette("cream");

std::string choiceOf(int filter) { return "btn_select" + std::to_string(filter); }

void takeCities(const Json& owned) { the<Looks>().cities = from<std::vector<OutwardRecord>>(owned); }
void takeFigures(const Json& owned) { the<Looks>().lords = from<std::vector<FigureRecord>>(owned); }
}  // namespace

void DlgSkinExchange::openCities(Dlg& bag) {
    bag.ask({"Outward@getOutward"}, [&bag](const Json& owned) {
        takeCities(owned);
        bag.onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(Item::cityToken);
    });
}

void DlgSkinExchange::openFigures(Dlg& bag) {
    bag.ask({"MonarchFigure@getFigure"}, [&bag](const Json& owned) {
        takeFigures(owned);
        bag.onClose();
        the<SceneMain>().showDialog<DlgSkinExchange>(Item::lordToken);
    });
}

void DlgSkinExchange::onCreate() {
    on("btn_Mainselect", [this] { ui["pnl_select"].setVisible(!ui["pnl_select"].visible()); });
    for (int i = limited; i <= all; ++i) {
        ui.label("Text_select" + std::to_string(i)).setText(TEXT(filters[i]));
        on(choiceOf(i), [this, i] {
            if (i == filter) return ui["pnl_select"].hide();
            choose(Filter(i));
            draw();
            ui.scroll("scv_list").jumpToTop();
        });
    }
}

void DlgSkinExchange::onShow(int paidWith) {
    ui.scroll("scv_list").jumpToTop();
    token = paidWith;
    choose(all);
}

// ---- The catalogue

std::map<int, int> DlgSkinExchange::prices() const {
    constexpr int everybodys = 4;  // of the lord's
    const auto& tables = the<ConfigData>().data;
    std::map<int, int> found;
    if (token == Item::cityToken)
        for (const auto& [id, look] : tables.cfg_outward) found[id] = look.need;
    else
        for (const auto& [id, look] : tables.cfg_monarch_figure)
            if (id > everybodys) found[id] = look.need;
    return found;
}

std::map<int, int64_t> DlgSkinExchange::ownUntil() const {
    const auto& looks = the<Looks>();
    std::map<int, int64_t> found;
    if (token == Item::cityToken)
        for (const auto& one : looks.cities) found[one.outward] = one.ets;
    else
        for (const auto& one : looks.lords) found[one.figure] = one.ets;
    std::erase_if(found, [now = the<TimeUtils>().getUnixTimeStamp()](const auto& one) {
        return one.second >= 0 && one.second <= now;
    });
    return found;
}

void DlgSkinExchange::choose(Filter next) {
    filter = next;
    ui["pnl_select"].hide();
    listed.clear();
    const auto own = ownUntil();
    for (const auto& [id, price] : prices()) {
        const auto mine = own.find(id);
        const bool has = mine != own.end(), ends = has && mine->second > 0;
        if (filter == all || (filter == limited ? ends : filter == owned ? has : !has)) listed.push_back(id);
    }
}

void DlgSkinExchange::draw() {
    ui.image("img_token").setPicture(iconPicture(token == Item::cityToken ? 312 : 321));
    ui.label("Text_num").setText(std::to_string(the<Bag>().getItemById(token).amount));
    ui.label("Text_select").setText(TEXT(filters[filter]));
    for (int i = limited; i <= all; ++i)
        ui.label("Text_select" + std::to_string(i)).setTextColor(i == filter ? chosenInk : otherInk);
    ui["Text_none"].setVisible(listed.empty());

    const auto* layout = token == Item::cityToken ? "DlgSkinItem.csb" : "DlgPlayerChangeImgItem2.csb";
    const auto drawLook = [this, ids = listed, prices = prices(), own = ownUntil()](const Ui& card, int i) {
        const int id = ids[size_t(i)];
        const bool has = own.contains(id);
        token == Item::cityToken ? drawCity(card, id) : drawFigure(card, id);
        card.label("Text_need").setText(std::to_string(prices.at(id)));
        card["btn_exchange"].setVisible(!has);
        card["img_has"].setVisible(has);
        card.on("btn_exchange", [this, id] { exchange(id); });
    };
    fillList(ui.scroll("scv_list"), layout, int(listed.size()), drawLook);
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

// The card stays where it is, though the filter wouldn't let it through any more. If no answer comes, the server may
// have given the look all the same.
void DlgSkinExchange::exchange(int id) {
    const auto own = [id, paid = token, price = prices().at(id)](const Json&) {
        if (paid == Item::cityToken)
            the<Looks>().cities.push_back({.outward = id, .ets = -1});
        else
            the<Looks>().lords.push_back({.figure = id, .ets = -1});
        addItem(paid, -price);
        showTextTip(TEXT("兌換成功"));
    };
    const bool city = token == Item::cityToken;
    const auto lookAgain = [this, city] {
        ask({city ? "Outward@getOutward" : "MonarchFigure@getFigure"}, city ? takeCities : takeFigures);
    };
    claim({city ? "Outward@exchangeOutward" : "MonarchFigure@buyFigure", id}, {.counted = own, .refused = lookAgain});
}
