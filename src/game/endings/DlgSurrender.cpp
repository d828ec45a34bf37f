#include "DlgSurrender.h"

#include <algorithm>

#include "core/now.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/RoomState.h"
#include "game/store/records/SurrenderVote.h"
#include "game/store/words/roomTime.h"

void DlgSurrender::open(const Screen& room) {
    constexpr int earliest = 220;
    if (yearIn(the<RoomState>().roomInfo, now()) < earliest) return showTextTip(TEXT("西元220年及以後才能投降"));
    room.ask({"Map@getSurrendWGEmperor"}, [](const Json& vote) {
        the<SurrenderVote>() = from<SurrenderVote>(vote);
        the<SceneMain>().showDialogNow<DlgSurrender>();
    });
}

void DlgSurrender::onCreate() {
    on("btn_suggest", [this] { propose(TEXT("提議投降")); });
    on("btn_agree", [this] { propose(TEXT("同意投降")); });
    on("btn_refuse", [this] { claim({"Map@refusedSurrender"}); });
}

void DlgSurrender::draw() {
    const auto& lords = the<Lords>();
    const auto& vote = the<SurrenderVote>();
    const auto agrees = [&vote](int64_t uid) {
        return vote.owner && std::ranges::find(vote.surrender, uid) != vote.surrender.end();
    };
    const auto members = lords.myCampRole();
    for (int position = 1; position <= 3; ++position) {
        const auto member = members.find(position);
        const auto* lord = member == members.end() ? nullptr : lords.rolesInfo.find(member->second);
        auto& place = ui["img_back" + std::to_string(position)];
        place.setVisible(lord != nullptr);
        if (!lord) continue;
        const Ui seat(place);
        seat.image("img_role").setPicture(lordFace(lord->force));
        seat.label("lb_name").setText(lord->uname);
        seat["img_agrees"].setVisible(agrees(lord->uid));
    }
    const auto* proposer = vote.owner ? lords.rolesInfo.find(vote.owner) : nullptr;
    ui.label("lb_first").setText(proposer ? TEXT("{1} 發起了投降建議", proposer->uname) : "");
    const bool decides = vote.owner && !agrees(the<RoleState>().uinfo.uid);
    ui["btn_suggest"].setVisible(!vote.owner);
    ui["btn_agree"].setVisible(decides);
    ui["btn_refuse"].setVisible(decides);
}

// While the question is open, the vote may have been refused, or proposed by somebody else.
void DlgSurrender::propose(const std::string& title) {
    const auto answer = [this, owner = the<SurrenderVote>().owner] {
        if (the<SurrenderVote>().owner == owner) claim({"Map@surrender"});
    };
    the<SceneMain>().showQuestion({.title = title,
                                   .text = TEXT("確定要向隊友提議進行投降嗎？若隊友全部同意投降後，即可離開本場遊戲。"),
                                   .yes = whileShown(answer)});
}
