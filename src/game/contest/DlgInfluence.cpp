#include "DlgInfluence.h"

#include <algorithm>

#include "core/BtnClickActions.h"
#include "core/tell.h"
#include "game/endings/DlgSurrender.h"
#include "game/endings/wayOut.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fillList.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/records/SurrenderVote.h"
#include "game/store/votes.h"

void DlgInfluence::onCreate() {
    // Closed first: a tap on the shade would drop the answer.
    on("btn_quit", [this] {
        onClose();
        stopWatching(*the<SceneMain>().current_view);
    });
    on("btn_surrender", [this] { DlgSurrender::open(*this); });
    on("btn_tip", [] { the<SceneMain>().showDialog<DlgHelp>("Influence"); });
}

void DlgInfluence::onShow() {
    const auto& user = the<RoleState>();
    ui["btn_quit"].setVisible(user.in_watch);
    ui["btn_surrender"].setVisible(user.isWEmperor());
    ui["btn_tip"].setVisible(!user.isWEmperor() && !user.isLYC());
    ui.scroll("scv_player").jumpToTop();
    the<SurrenderVote>() = {};
    if (user.isWEmperor())
        ask({"Map@getSurrendWGEmperor"}, [](const Json& vote) { the<SurrenderVote>() = from<SurrenderVote>(vote); });
}

void DlgInfluence::draw() {
    BtnClickActions::showDot(ui["img_tip"], awaitsPlayer(the<SurrenderVote>()));
    std::map<int64_t, int> cities;
    for (const auto& [cid, city] : the<Cities>().citysInfo) ++cities[city.camp];
    std::vector<int64_t> camps;
    for (const auto& [camp, members] : the<Lords>().CampsRole)
        if (camp > 0) camps.push_back(camp);
    std::ranges::sort(
        camps, {}, [&](int64_t camp) { return std::tuple(!the<RoleState>().isSelfCamp(camp), -cities[camp], camp); });
    fillList(ui.scroll("scv_player"), "DlgInfluenceItem.csb", int(camps.size()),
             [this, camps, cities](const Ui& row, int index) {
                 const auto camp = camps[size_t(index)];
                 const auto held = cities.find(camp);
                 drawCamp(row, camp, held == cities.end() ? 0 : held->second);
             });
}

void DlgInfluence::drawCamp(const Ui& row, int64_t camp, int cities) {
    const auto& lords = the<Lords>();
    const auto* record = lords.Camps.find(camp);
    row.label("Text_campName").setText(TEXT("陣營名稱:{1}", record ? record->uname : ""));
    row.label("Text_cityNum").setText(std::to_string(cities));
    const auto& members = lords.CampsRole.at(camp);
    for (int position = 1; position <= 3; ++position) {
        const auto number = std::to_string(position);
        const auto member = members.find(position);
        row["pnl_role" + number].setVisible(member != members.end());
        if (member == members.end()) continue;
        const auto* lord = lords.rolesInfo.find(member->second);
        row.image("img_role" + number).setPicture(lord ? lordFace(lord->force) : "");
        row.label("text_name" + number).setText(lord ? lord->uname : "");
        row.on("pnl_role" + number, [this, uid = lord ? lord->uid : 0] {
            if (uid) tell(ShowLord{*this, uid});
        });
    }
}
