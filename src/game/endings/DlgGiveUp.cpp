#include "DlgGiveUp.h"

#include "DlgGameOverSimple.h"
#include "DlgSurrender.h"
#include "core/pictures.h"
#include "game/scene/SceneMain.h"
#include "game/store/UserData.h"
#include "wayOut.h"

namespace {
constexpr float lineOverTip = 184, lineAlone = 164;
}

void DlgGiveUp::open(const Screen& room) {
    const auto& user = the<UserData>();
    auto& scene = the<SceneMain>();
    const auto next = room.whileShown([&room] { goOn(room); });
    const auto quit = [&room] { quitRoom(room, {"Map@quitRoom"}, goHome); };
    if (user.in_watch) return quitRoom(room, {"Emperor@quitObserve"}, next);
    if (DlgGameOverSimple::isDue()) return scene.showDialog<DlgGameOverSimple>(false);
    if (user.isWEmperor()) return DlgSurrender::open(room);
    if (user.inCampMode())
        return scene.showDialogAlertYesNo(TEXT("離開後將失去本局的所有城池，\n主公確定返回大廳？"),
                                          room.whileShown(quit));
    // The server then tells the end of the match.
    scene.showDialog<DlgGiveUp>([&room, next] { room.claim({"Map@surrender"}, {}, {}, [next] { ifOut(next); }); });
}

void DlgGiveUp::onCreate() {
    if (!build("DlgGiveUp.csb")) return;
    on("btn_yes", [this] { sure ? onClose() : askAgain(); });
    on("btn_no", [this] {
        onClose();
        if (sure) giveUp();
    });
}

void DlgGiveUp::onShow(Act act) {
    giveUp = std::move(act);
    sure = false;
    ui.label("tf_text").setText(TEXT("您確定投降並結束本局遊戲嗎?"));
    ui.label("text_tip").setText(TEXT("結束後可以開啟一局新的遊戲"));
    ui["tf_text"].setY(lineOverTip);
    setButtonPicture(ui.button("btn_yes"), 1063);
    setButtonPicture(ui.button("btn_no"), 1062);
}

void DlgGiveUp::askAgain() {
    sure = true;
    ui.label("tf_text").setText(TEXT("真的確定嗎?"));
    ui.label("text_tip").setText("");
    ui["tf_text"].setY(lineAlone);
    setButtonPicture(ui.button("btn_yes"), 1065);
    setButtonPicture(ui.button("btn_no"), 1064);
}
