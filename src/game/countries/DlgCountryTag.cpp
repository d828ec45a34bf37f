#include "DlgCountryTag.h"

#include "core/palette.h"
#include "core/toast.h"
#include "game/scene/fillList.h"
#include "game/store/Countries.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/countries.h"

void DlgCountryTag::onCreate() {
    on("btn_ok", [this] { confirm(); });
}

void DlgCountryTag::onShow(const EmperorTags& tags) {
    record = tags;
    std::erase_if(record.myTag, [](int tag) { return tag <= 0; });
    std::erase_if(record.kingTag, [](const auto& entry) { return entry.tag <= 0; });
    chosen = {record.myTag.begin(), record.myTag.end()};
    listSaid();
    ui.scroll("scv_king").jumpToTop();
    ui.scroll("scv_tag").jumpToTop();
}

void DlgCountryTag::listSaid() {
    said.clear();
    for (const auto& [tag, count] : record.kingTag)
        if (count > 0 && the<ConfigData>().data.cfg_country_tag.find(tag)) said.push_back(tag);
}

void DlgCountryTag::draw() {
    drawSaid();
    std::vector<const CfgCountryTag*> tags;
    for (const auto& [id, tag] : the<ConfigData>().data.cfg_country_tag) tags.push_back(&tag);
    fillList(ui.scroll("scv_tag"), "DlgCountryTagItem2.csb", int(tags.size()), [this, tags](const Ui& cell, int index) {
        constexpr Color usual = palette("linen"), dark{74, 32, 16};
        const auto& tag = *tags[size_t(index)];
        const bool liked = chosen.contains(tag.id);
        cell.button("btn_tag").setPictures(liked ? "resources/realm/tag_1.png" : "resources/realm/tag.png");
        cell.label("Text_tag").setText(tag.tag);
        cell.label("Text_tag").setTextColor(liked ? dark : usual);
        cell.on("btn_tag", [this, id = tag.id] { toggle(id); });
    });
}

void DlgCountryTag::drawSaid() {
    ui["lb_none"].setVisible(said.empty());
    fillList(ui.scroll("scv_king"), "DlgCountryTagItem1.csb", int(said.size()), [this](const Ui& row, int index) {
        const int tag = said[size_t(index)];
        const auto tally = std::ranges::find(record.kingTag, tag, &TagCount::tag);
        row.label("Text_tag").setText(the<ConfigData>().data.cfg_country_tag.find(tag)->tag);
        row.label("Text_num").setText(std::to_string(tally->count));
        row.button("btn_like")
            .setPictures(chosen.contains(tag) ? "resources/realm/like.png" : "resources/realm/like_off.png");
        row.on("btn_like", [this, tag] { toggle(tag); });
    });
}

void DlgCountryTag::toggle(int tag) {
    if (chosen.contains(countries::opposite(tag))) return showTextTip(TEXT("與已選標籤的意思衝突"));
    const bool takenBack = chosen.contains(tag);
    if (!takenBack && chosen.size() >= countries::mostTags) return showTextTip(TEXT("最多選擇三個評價標籤"));
    if (takenBack)
        chosen.erase(tag);
    else
        chosen.insert(tag);

    auto tally = std::ranges::find(record.kingTag, tag, &TagCount::tag);
    if (tally == record.kingTag.end()) tally = record.kingTag.insert(tally, {tag, 0});
    tally->count = std::max(tally->count + (takenBack ? -1 : 1), 0);
    if (!takenBack && !std::ranges::count(said, tag)) listSaid();
    draw();
}

void DlgCountryTag::confirm() {
    const auto book = [record = record](const Json&) { the<Countries>().judge(record.kingId, record.kingTag); };
    if (chosen == std::set(record.myTag.begin(), record.myTag.end())) {
        book({});
        return onClose();
    }
    claim({"Country@addTag", record.kingId, Json(chosen)},
          {.counted = book, .shown = [this](const Json&) { onClose(); }});
}
