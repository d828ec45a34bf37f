#include "DlgGameOverSimple.h"

#include "DlgGameOver.h"
#include "DlgGameOverEmperor.h"
#include "DlgGameOverWEmperor.h"
#include "game/scene/SceneMain.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "myEnd.h"
#include "wayOut.h"

bool DlgGameOverSimple::isDue() {
    const auto* end = myEnd();
    return end && end->state >= Ending::lost && end->state <= Ending::surrendered;
}

void DlgGameOverSimple::onCreate() {
    on("btn_go", [this] { leave(); });
}

void DlgGameOverSimple::onShow(bool live) {
    this->live = live;
    constexpr float patience = .6f;  // most answers come sooner
    panel().stopActions();
    panel().hide();
    panel().run(act::sequence(act::delay(patience), act::show()));

    const auto& user = the<RoleState>();
    if (user.isWEmperor()) return askForCamp("WGEmperor");
    if (user.isLYC()) return askForCamp("WGLuoyang");
    askForPlayer();
}

// Without the answers the result is shown as far as it is known.
void DlgGameOverSimple::askForCamp(const std::string& module) {
    const auto take = [this](const Json& camp) {
        merge(the<Lords>().MyCampForEnd, camp);
        askForPlayer();
    };
    ask({module + "@getMyCamp"}, take, [this] { askForPlayer(); });
}

void DlgGameOverSimple::askForPlayer() {
    ask(
        {"Role@getInfo"}, [this](const Json& role) { showResult(from<RoleRecord>(role)); }, [this] { showResult({}); });
}

// A contest's award is claimed in its result, and nowhere else.
void DlgGameOverSimple::leave() {
    if (the<RoleState>().inCampMode()) return showResult({});
    quitRoom(*this, {"Map@quitRoom", 1}, whileShown([this] { goOn(*this); }));
}

void DlgGameOverSimple::showResult(const RoleRecord& player) {
    auto& user = the<RoleState>();
    if (player.uid) user.updateUserInfo({{"office", player.office}, {"level", player.level}, {"exp", player.exp}});
    auto& scene = the<SceneMain>();
    onClose();
    if (user.isEmperor())
        scene.showDialog<DlgGameOverEmperor>(live ? RoleRecord() : player);  // the others are still fighting
    else if (user.inCampMode())
        scene.showDialog<DlgGameOverWEmperor>(player);
    else
        scene.showDialog<DlgGameOver>(player);
}
