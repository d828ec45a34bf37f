#include "buttons.h"

#include <algorithm>

#include "MainView.h"
#include "core/toast.h"
#include "game/activities/DlgActivity.h"
#include "game/activities/DlgActivity10.h"
#include "game/activities/DlgActivity16.h"
#include "game/activities/DlgActivity19.h"
#include "game/activities/DlgActivity28.h"
#include "game/activities/DlgAreaAct.h"
#include "game/alliances/DlgDiplomacy.h"
#include "game/chat/DlgChat.h"
#include "game/cities/DlgCityInfo.h"
#include "game/cities/DlgPlan.h"
#include "game/contest/DlgEmperorGuess.h"
#include "game/contest/DlgInfluence.h"
#include "game/contest/openContest.h"
#include "game/generals/DlgListMyGeneral.h"
#include "game/goods/DlgBag.h"
#include "game/offices/DlgLvRank.h"
#include "game/people/DlgFriendTeam.h"
#include "game/people/DlgFriends.h"
#include "game/people/DlgPlayerDetail.h"
#include "game/platform/Platform.h"
#include "game/recruiting/DlgRecruitGeneral.h"
#include "game/reports/DlgBattleReport.h"
#include "game/scene/SceneMain.h"
#include "game/settings/DlgPlatformTrans.h"
#include "game/settings/DlgSoundSet.h"
#include "game/shops/DlgBlackMarket.h"
#include "game/shops/DlgCharge.h"
#include "game/shops/DlgChargeGift.h"
#include "game/shops/DlgShop.h"
#include "game/shops/DlgShopMystery.h"
#include "game/shops/DlgVip.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/market.h"
#include "game/tasks/DlgAchievement.h"
#include "game/tasks/DlgTask.h"
#include "game/tasks/questions.h"

namespace {
template <class Dialog>
void show(const Screen&) {
    the<SceneMain>().showDialog<Dialog>();
}

void openGenerals(const Screen&) {
    the<SceneMain>().showDialog<DlgListMyGeneral>();
    tell(StepDone{});
}

void openCustomerService(const Screen& view) {
    the<Platform>().Feedback();
    view.ask({"CS@read"});
    tell(ServiceAnswered{.unread = false});
}

// Where camps fight, they are what counts.
void openPowers(const Screen& view) {
    the<RoleState>().hasCamps() ? the<SceneMain>().showDialog<DlgInfluence>() : DlgDiplomacy::open(view);
}

struct Way {
    const char* button;
    void (*open)(const Screen& view);
};
const Way ways[] = {
    {"btn_wujiang", openGenerals},
    {"btn_bag", show<DlgBag>},
    {"btn_juxianguan", DlgRecruitGeneral::open},
    {"btn_plan", DlgPlan::open},
    {"btn_city", DlgCityInfo::open},
    {"btn_task", DlgTask::open},
    {"btn_guess", openQuestions},
    {"btn_achievement", DlgAchievement::open},
    {"btn_task_achieve", DlgAchievement::open},
    {"btn_atkmsg", show<DlgBattleReport>},
    {"btn_friend", DlgFriends::open},
    {"img_playerhead", DlgPlayerDetail::open},
    {"btn_set", show<DlgSoundSet>},
    {"btn_activity", DlgActivity::open},
    {"btn_diplomacy", openPowers},
    {"btn_rank", DlgLvRank::open},
    {"btn_emperor", openContest},
    {"btn_goToGuess", DlgEmperorGuess::open},
    {"btn_kefu", openCustomerService},
    {"btn_platchange", DlgPlatformTrans::showOffer},
    {"pnl_chat", show<DlgChat>},
    {"scv_chat", show<DlgChat>},
    {"btn_shop", DlgShop::open},
    {"btn_mshop", DlgShopMystery::open},
    {"btn_market", DlgBlackMarket::open},
    {"btn_add", show<DlgCharge>},
    {"btn_vip", show<DlgVip>},
    {"btn_chargegift", show<DlgChargeGift>},
    {"btn_areaact", show<DlgAreaAct>},
    {"btn_limitRecruit", DlgActivity10::open},
    {"btn_festival", DlgActivity16::open},
    {"btn_onecharge", DlgActivity19::open},
    {"btn_tavern", DlgActivity28::open},
    {"btn_team", DlgFriendTeam::open},
};

// A button that can't be used while `holds` is true, and what the player reads then.
struct Refusal {
    const char* button;
    bool (*holds)(const RoleState& user);
    const char* words;
};
bool watches(const RoleState& user) { return user.in_watch; }
const Refusal refusals[] = {
    {"btn_atkmsg", watches, "觀戰狀態無法查看戰報..."},
    {"btn_task", watches, "觀戰狀態無法查看任務"},
    {"btn_market", [](const RoleState& user) { return user.uinfo.winTimes < winsForMarket; },
     "累計統一6次才能開啟黑市系統"},
    {"btn_market", watches, "觀戰狀態無法查看市場"},
    {"btn_rank", [](const RoleState& user) { return user.uinfo.office < 3; }, "官職達到縣長才可查看官職排行"},
    {"btn_tavern", [](const RoleState& user) { return user.uinfo.office < offices::first; }, "新手引導中,暫時無法查看"},
};

const Refusal* refusalOf(const std::string& button) {
    const auto* found = std::ranges::find_if(
        refusals, [&](const Refusal& refusal) { return refusal.button == button && refusal.holds(the<RoleState>()); });
    return found == std::end(refusals) ? nullptr : found;
}
}  // namespace

void wireButtons(MainView& view) {
    const auto wire = [&view](const char* button, auto open) {
        if (!view.ui.has(button)) return;
        view.on(button, [&view, button, open] {
            if (const auto* refusal = refusalOf(button)) return showTextTip(TEXT(refusal->words));
            view.dots.lookBehind(button);
            open(view);
        });
    };
    for (const auto& way : ways) wire(way.button, way.open);
}
