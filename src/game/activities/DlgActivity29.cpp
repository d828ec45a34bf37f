#include "ActivityBase.h"
#include "core/pictures.h"
#include "game/scene/unfold.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/rewards.h"

namespace {
// The best of those who began at the same time. Some places share a reward and stand below its head.
struct DlgActivity29 : ActivityBase {
    DlgActivity29() : ActivityBase("DlgActivity29.csb") {}
    void onCreate() override;
    void draw() override;
    void buildList();
    void drawOwnPlace(const std::vector<RoleRecord>& ranking);

    std::vector<Ui> places;  // the rows of the lords
};
const ActivityPage<DlgActivity29> page(ActivityId::rookieRanking);

// The bands by their last places, as the table has them.
std::string nameOf(int first, int last) {
    return first == last ? TEXT("第{1}名", last) : TEXT("{1}-{2}名", first, last);
}

void drawHead(const Ui& head, int first, int last, const Awards& awards) {
    const bool hasMedal = first == last;
    head.image("img_bg").setPicture(first == 1 ? "resources/activity/border_31_01.jpg"
                                               : "resources/activity/border_31_02.jpg");
    head["img_rank"].setVisible(hasMedal);
    head["lb_rank"].setVisible(!hasMedal);
    if (hasMedal) head.image("img_rank").setPicture(iconPicture(1095 + last));
    head.label("lb_rank").setText(std::to_string(first) + "-" + std::to_string(last));
    for (size_t i = 0; i < 5; ++i) {
        const auto slot = std::to_string(i + 1);
        head["img_itembg_" + slot].setVisible(i < awards.size());
        if (i >= awards.size()) continue;
        drawAward(head.image("img_item_" + slot), head.label("Text_num" + slot), awards[i]);
        head.label("Text_num" + slot).setText(std::to_string(awards[i].amount));
    }
}

void DlgActivity29::onCreate() {
    unfold(ui, "btn_tip", "img_desc");
    buildList();
}

void DlgActivity29::buildList() {
    auto& list = ui.scroll("scv_list");
    const auto head = loadItem("DlgActivity29Item1.csb"), lord = loadItem("DlgActivity29Item2.csb");
    const auto& bands = the<ConfigData>().data.cfg_activity_limitrookierank;
    const int last = bands.size() ? std::prev(bands.end())->first : 0;
    float y = float(bands.size()) * head->height() + float(last) * lord->height();
    list.setInner({list.width(), y});
    const auto add = [&](const Widget& pattern) {
        y -= pattern.height();
        auto& row = list.add(cloneOf(pattern));
        row.setPosition({0, y});
        return Ui(row);
    };
    places.clear();
    int band = 0;
    for (const auto& [rank, row] : bands) {
        const int first = int(places.size()) + 1;
        drawHead(add(*head), first, rank, row.award);
        for (int place = first; place <= rank; ++place)
            places.push_back(add(*lord)), places.back()["img_bg"].setVisible((place - first) % 2 == 0);

        std::string awards;
        for (const auto& [itemid, amount] : row.award)
            awards += (awards.empty() ? "" : ",") + TEXT("{1}x{2}", itemName(itemid), amount);
        ui.label("lb_" + std::to_string(++band)).setText(nameOf(first, rank));
        ui.label("lb_aw" + std::to_string(rank)).setText(awards);
    }
}

void DlgActivity29::draw() {
    constexpr int64_t day = 86'400;
    drawTimeLeft("Text_2", activity->ets - day);
    const auto ranking = from<std::vector<RoleRecord>>(activity->role);
    drawOwnPlace(ranking);
    for (size_t i = 0; i < places.size(); ++i) {
        const auto* lord = i < ranking.size() ? &ranking[i] : nullptr;
        const auto* office = lord ? the<ConfigData>().data.cfg_office.find(lord->office) : nullptr;
        places[i].label("lb_name").setText(lord ? lord->uname : "");
        places[i].label("lb_office").setText(office ? office->name : "");
        places[i].label("lb_point").setText(lord ? std::to_string(lord->officePoint) : "");
    }
}

void DlgActivity29::drawOwnPlace(const std::vector<RoleRecord>& ranking) {
    const auto own = std::ranges::find(ranking, the<RoleState>().uinfo.uid, &RoleRecord::uid);
    ui.label("Text_22").setText(own == ranking.end() ? TEXT("未上榜") : TEXT("第{1}名", own - ranking.begin() + 1));
}
}  // namespace
