#include "DlgLvRank.h"

#include <algorithm>

#include "core/palette.h"
#include "core/pictures.h"
#include "core/tell.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/wishes.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"

void DlgLvRank::open(const Screen& view) {
    view.ask({"Rank@getAreaTotalRank"}, [](const Json& ranking) {
        the<SceneMain>().showDialogNow<DlgLvRank>(from<std::vector<RankEntry>>(ranking));
    });
}

void DlgLvRank::onCreate() {
    hear([this](const OfficeChanged&) {
        ask({"Rank@getAreaTotalRank"}, [this](const Json& all) { ranking = from<std::vector<RankEntry>>(all); });
    });
}

void DlgLvRank::onShow(std::vector<RankEntry> all) {
    ranking = std::move(all);
    ui.scroll("scv_rank").jumpToTop();
}

void DlgLvRank::draw() {
    const auto own = std::ranges::find(ranking, the<RoleState>().uinfo.uid, &RankEntry::uid);
    ui.label("Text_rank").setText(own == ranking.end() ? TEXT("未上榜") : TEXT("第{1}名", own - ranking.begin() + 1));
    ui["lb_none"].setVisible(ranking.empty());
    fillList(ui.scroll("scv_rank"), "DlgLvRankItem.csb", int(ranking.size()),
             [this](const Ui& row, int index) { drawEntry(row, size_t(index)); });
}

void DlgLvRank::drawEntry(const Ui& row, size_t index) {
    constexpr Color inks[] = {{225, 222, 0}, {255, 177, 54}, {251, 137, 82}, palette("linen")};
    constexpr size_t medals = 3;
    constexpr int medalPictures = 1096;
    const auto& own = the<RoleState>().uinfo;  // newer than the ranking
    const RankEntry lord = ranking[index].uid == own.uid
                               ? RankEntry{own.uid, own.uname, own.level, own.office, own.officePoint}
                               : ranking[index];
    const auto* office = the<ConfigData>().data.cfg_office.find(lord.office);
    row["Image_1"].setVisible(index % 2);
    row["img_my"].setVisible(lord.uid == the<RoleState>().uinfo.uid);
    row["img_rank"].setVisible(index < medals);
    if (index < medals) row.image("img_rank").setPicture(iconPicture(medalPictures + int(index)));

    const std::pair<const char*, std::string> words[] = {{"Text_rank", index < medals ? "" : std::to_string(index + 1)},
                                                         {"Text_name", lord.uname},
                                                         {"Text_lv", "Lv." + std::to_string(lord.level)},
                                                         {"Text_office", office ? office->name : ""},
                                                         {"Text_point", std::to_string(lord.officePoint)}};
    for (const auto& [label, text] : words) {
        row.label(label).setText(text);
        row.label(label).setTextColor(inks[std::min(index, medals)]);
    }
    row.on("row", [this, uid = lord.uid] { tell(ShowLord{*this, uid}); });
}
