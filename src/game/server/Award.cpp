#include "core/TimeUtils.h"
#include "core/text.h"
#include "game/ChatHistory.h"
#include "game/ConfigData.h"
#include "game/MainView.h"
#include "game/SceneMain.h"
#include "game/records/items.h"
#include "push.h"

namespace {
struct Prize {
    std::string uname;
    std::vector<RewardRecord> item;
    RECORD(uname, item)
};
constexpr Color sand{210, 175, 130}, green{138, 255, 0}, red{255, 0, 0};
}  // namespace

PUSH(Award, turnTreasure, const Prize& prize) {
    const auto& won = prize.item.at(0);
    const auto* item = the<ConfigData>().getCfgItemById(won.itemid);
    const auto name = item ? item->name : "";
    the<ChatHistory>().add(ChatHistory::system,
                           SystemChatLine{TEXT("<1>天賜鴻運，恭喜<2>{1}<3>在轉盤奪寶活動中獲得珍藏道具<4>{2}<5>*{3}",
                                               prize.uname, name, won.amount),
                                          {sand, green, sand, red, sand},
                                          24,
                                          the<TimeUtils>().getUnixTimeStamp()});
    the<SceneMain>().getRequireFile().showBroadcastMsg(
        TEXT("天賜鴻運，恭喜{1}在轉盤奪寶活動中獲得珍藏道具{2}*{3}", prize.uname, name, won.amount));
}

static const PushHandler activities({"Award@resetActivityPrepare", "Award@finishActivityPrepare",
                                     "Award@finishContinuepayday", "Award@completeActivityActive",
                                     "Award@finishAnniversary", "Award@finishLimitBigPay", "Award@finishActivity"},
                                    &MainView::onGetNewPush);
static const PushHandler oneCharge({"Award@finishOneCharge"}, &MainView::onFinishOneCharge);
static const PushHandler elsewhere({"Award@activityRookie"});
