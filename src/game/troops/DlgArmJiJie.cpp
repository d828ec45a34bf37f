#include "DlgArmJiJie.h"

#include "core/pictures.h"
#include "game/scene/fillList.h"
#include "game/store/Cities.h"
#include "game/store/marches.h"
#include "game/store/words/names.h"
#include "provisions.h"

void DlgArmJiJie::onCreate() {
    on("btn_ok", [this] { send(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgArmJiJie::onShow(int target) {
    cid = target;
    ticked.clear();
    ui.scroll("ScrollView").jumpToTop();
}

std::vector<DlgArmJiJie::Source> DlgArmJiJie::sources() const {
    std::vector<Source> found;
    for (const auto& [near, steps] : targetsFrom(cid, true))  // it is as far from there to here
        if (const int reserve = garrisonIn(near).reserve.whole(); reserve > 0) found.push_back({near, steps, reserve});
    return found;
}

std::vector<DlgArmJiJie::Source> DlgArmJiJie::chosen() const {
    auto all = sources();
    std::erase_if(all, [this](const Source& source) { return !ticked.contains(source.cid); });
    return all;
}

int64_t DlgArmJiJie::food() const {
    int64_t all = 0;
    for (const auto& source : chosen()) all += source.food();
    return all;
}

void DlgArmJiJie::draw() {
    if (!isHeld(cid)) return onClose();
    const auto rows = sources();
    ui["Text_empty"].setVisible(rows.empty());
    fillList(ui.scroll("ScrollView"), "DlgArmJiJieItem.csb", int(rows.size()), [=, this](const Ui& row, int i) {
        row["imgBg"].setVisible(i % 2);
        drawRow(row, rows[size_t(i)]);
    });
    drawSums();
}

void DlgArmJiJie::drawRow(const Ui& row, const Source& source) {
    row.label("txt_1").setText(cityName(source.cid));
    row.label("txt_2").setText(std::to_string(source.reserve));
    row.label("txt_3").setText(std::to_string(source.steps));
    row.label("txt_4").setText(std::to_string(marching::seconds(source.steps, true) / 60) + ":00");
    row.label("txt_5").setText(std::to_string(source.food()));
    row.image("img_chose").setPicture(buttonPicture(tickBox(ticked.contains(source.cid))));
    row.on("pnl", [this, from = source.cid] {
        if (!ticked.erase(from)) ticked.insert(from);
        draw();
    });
}

void DlgArmJiJie::drawSums() {
    int64_t soldiers = 0;
    for (const auto& source : chosen()) soldiers += source.reserve;
    ui.label("txt_num_1").setText(std::to_string(soldiers));
    drawFood(ui.label("txt_num_2"), food());
}

void DlgArmJiJie::send() {
    if (food()) provide(whileShown([this] { return food(); }), cid, whileShown([this] { depart(); }));
}

void DlgArmJiJie::depart() {
    std::string list;
    for (const auto& source : chosen()) list += std::to_string(source.cid) + "," + std::to_string(source.reserve) + ";";
    claim({"Map@fastTransport", list, cid}, {.counted = [eaten = food()](const Json&) { tellFoodEaten(eaten); },
                                             .shown = [this](const Json&) { onClose(); }});
}
