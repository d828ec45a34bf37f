#include "DlgEmperorAffairs.h"

#include "core/pictures.h"
#include "core/tell.h"
#include "game/scene/SceneMain.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/scene/unfold.h"
#include "game/store/Bag.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/GovernmentEvent.h"
#include "game/store/records/itemClass.h"
#include "game/store/words/names.h"

namespace {
struct Way {
    std::string caption;
    Award cost, gain;
};

std::array<Way, 3> waysOf(const CfgGovernment& affair) {
    return {{{affair.typeA, {affair.item1, affair.count1}, {affair.getItem1, affair.getCount1}},
             {affair.typeB, {affair.item2, affair.count2}, {affair.getItem2, affair.getCount2}},
             {affair.typeC, {affair.item3, affair.count3}, {affair.getItem3, affair.getCount3}}}};
}

// Resources are known by their pictures, all else by its name.
void drawGood(const Ui& ui, const std::string& which, const std::string& number, const Award& good,
              const std::string& sign) {
    const auto amount = sign + std::to_string(good.amount);
    const bool known = (good.itemid >= 1 && good.itemid <= 4) || good.itemid == Item::soul;
    ui["img_" + which + number].setVisible(known);
    if (known)
        ui.image("img_" + which + number)
            .setPicture(good.itemid == Item::soul ? iconPicture(1089) : currencyPicture(good.itemid));
    constexpr float besideIt = 28, inItsPlace = -20;
    auto& words = ui.label("Text_" + which + number);
    words.setText(!good.itemid ? "" : known ? amount : itemName(good.itemid) + " " + amount);
    words.setX(ui["img_" + which + number].position().x + (known ? besideIt : inItsPlace));
    ui["Text_" + which + "Tip" + number].setVisible(good.itemid);
}
}  // namespace

void DlgEmperorAffairs::open(const Screen& map, int cid) {
    map.ask({"Emperor@getCityGovernment", cid}, [cid](const Json& waiting) {
        the<SceneMain>().showDialogNow<DlgEmperorAffairs>(cid, from<std::vector<GovernmentEvent>>(waiting));
    });
}

void DlgEmperorAffairs::onCreate() {
    for (size_t way = 0; way < 3; ++way) on("btn_affairs" + std::to_string(way + 1), [this, way] { settle(way); });
    unfold(ui, "btn_help", "img_tip");
    on("btn_cancel", [this] { onClose(); });
}

void DlgEmperorAffairs::onShow(int city, const std::vector<GovernmentEvent>& waiting) {
    cid = city;
    ui["img_tip"].hide();
    ui.label("Text_city").setText(TEXT("地點:  {1}", cityName(cid)));
    auto& all = the<Cities>().MyGovernments;
    waiting.empty() ? void(all.erase(cid)) : void(all[cid] = waiting);
    tell(AffairsChanged{cid});
}

// The city's first affair; without one there is nothing left to do here.
void DlgEmperorAffairs::draw() {
    const auto waiting = the<Cities>().MyGovernments.find(cid);
    if (waiting == the<Cities>().MyGovernments.end() || waiting->second.empty()) return onClose();
    ui.label("Text_incident").setText(std::to_string(waiting->second.size()));
    ui.label("Text_populace").setText(std::to_string(the<Bag>().getItemById(Item::popularity).amount));
    const auto* affair = the<ConfigData>().data.cfg_government.find(waiting->second.front().govid);
    ui.label("Text_tip").setText(affair ? affair->name : "");
    ui.label("Text_desc").setText(affair ? affair->miaoshu : "");
    for (size_t way = 0; way < 3; ++way) drawWay(affair ? *affair : CfgGovernment(), way);
}

void DlgEmperorAffairs::drawWay(const CfgGovernment& affair, size_t index) {
    const auto way = waysOf(affair)[index];
    const auto number = std::to_string(index + 1);
    const bool exists = !way.caption.empty();
    ui.button("btn_affairs" + number).setEnabled(exists);
    ui.label("lb_affairsTip" + number).setText(way.caption);
    drawGood(ui, "cost", number, exists ? way.cost : Award(), "");
    drawGood(ui, "award", number, exists ? way.gain : Award(), "+");
}

// The next one may be in its place by the time that the server answers.
void DlgEmperorAffairs::settle(size_t index) {
    const auto waiting = the<Cities>().MyGovernments.find(cid);
    if (waiting == the<Cities>().MyGovernments.end() || waiting->second.empty()) return;
    const auto event = waiting->second.front();
    const auto* affair = the<ConfigData>().data.cfg_government.find(event.govid);
    if (!affair) return;
    const auto way = waysOf(*affair)[index];
    claim({"Emperor@getGovernmentAward", event.id, index + 1}, [event, way](const Json&) {
        addItemArry({{.itemid = way.cost.itemid, .amount = -way.cost.amount},
                     {.itemid = way.gain.itemid, .amount = way.gain.amount}});
        auto& all = the<Cities>().MyGovernments;
        if (const auto left = all.find(event.cid); left != all.end()) {
            std::erase_if(left->second, [&event](const auto& other) { return other.id == event.id; });
            if (left->second.empty()) all.erase(left);
        }
        tell(AffairsChanged{event.cid});
    });
}
