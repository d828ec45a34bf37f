#include "DlgRecruitRecord.h"

#include "core/listeners.h"
#include "core/localTime.h"
#include "game/codex/DlgInfoGeneralList.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/generals.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/recruiting.h"

namespace {
constexpr size_t atMost = 5;

std::string timeOf(int64_t time) {
    const auto at = localTime(time);
    return TEXT("{1}-{2}-{3}  {4}:{5}:{6}", at.tm_year + 1900, at.tm_mon + 1, at.tm_mday, at.tm_hour, at.tm_min,
                at.tm_sec);
}

std::string kindOf(const RecruitLogEntry& entry) {
    const bool five = entry.gid.size() + entry.soul.size() > 1;
    if (entry.type == Recruiting::withOrders) return five ? TEXT("普通招募5連抽") : TEXT("普通招募");
    return five ? TEXT("重金招募5連抽") : TEXT("重金招募");
}

void drawCard(const Ui& card, int gid, bool asSouls) {
    const auto* row = the<ConfigData>().data.cfg_general.find(gid);
    drawGeneral(card, {.gid = gid});
    card["pnl_wuhun"].setVisible(asSouls);
    card.label("txt_wuhun").setText(std::to_string(row ? Recruiting::soulsOf(row->quality) : 0));
}

void drawEntry(const Ui& row, const RecruitLogEntry& entry) {
    const bool one = entry.gid.size() + entry.soul.size() == 1;
    row.label("txt_time").setText(timeOf(entry.ts));
    row.label("txt_type").setText(kindOf(entry));
    row["txt_recruit_flg"].setVisible(entry.type == Recruiting::withGold && one && entry.heavy >= 3);
    for (size_t i = 0; i < atMost; ++i) {
        auto& card = row["pnl_card" + std::to_string(i + 1)];
        const bool isNew = i < entry.gid.size();
        const size_t soul = i - entry.gid.size();
        card.setVisible(isNew || soul < entry.soul.size());
        if (!card.visible()) continue;
        const int gid = isNew ? entry.gid[i] : entry.soul[soul];
        drawCard(Ui(card), gid, !isNew);
        addClickEventListener(card, [gid] { the<SceneMain>().showDialog<DlgInfoGeneralList>(gid); });
    }
}
}  // namespace

void DlgRecruitRecord::onShow(const std::vector<RecruitLogEntry>& log) {
    ui["text_none"].setVisible(log.empty());
    fillList(
        ui.scroll("scv_list"), "DlgRecruitRecordItem.csb", int(log.size()),
        [log](const Ui& row, int i) { drawEntry(row, log[size_t(i)]); }, 1);
    ui.scroll("scv_list").jumpToTop();
}
