#include "ViewContinue.h"

#include "core/Musicplay.h"
#include "core/Scheduler.h"
#include "core/text.h"
#include "engine/pass.h"
#include "game/endings/DlgArmsChoice.h"
#include "game/people/DlgFriendTeam.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/store/RoleState.h"
#include "game/store/news.h"

void ViewContinue::onCreate() {
    rooms.create();
    contest.create();
    weekend.create();
    advisor.create("xiaoyu");
    questions.create();
    on("btn_read", [this] { contest.refresh(); });
    on("btn_back", [this] { showRooms(false); });
    hear([this](const TeamOffered& news) { return DlgFriendTeam::tellOf(*this, news.offer); });
    scheduleNode(
        *view, [this] { contest.eachSecond(); }, 1);
}

void ViewContinue::onShow(int platformChange) {
    the<RoleState>().watchRid = 0;
    the<Musicplay>().playMusic("bg2");
    showRooms(false);
    rooms.chooseOwn();
    events.show("btn_platchange", platformChange == DlgPlatformTrans::offered);
    if (DlgPlatformTrans::showRequired(platformChange)) return;

    advisor.say(TEXT("主公回來了！地圖攤好了，點心也擺好了，就等您點兵。"), "beaming");
    if (DlgArmsChoice::isDue()) the<SceneMain>().showDialog<DlgArmsChoice>();
    refresh();
    contest.refreshButtons();
}

void ViewContinue::showRooms(bool choosing) {
    pass();
    ui["pnl_go"].setVisible(choosing);
    ui["pnl_readied"].setVisible(!choosing);
}
