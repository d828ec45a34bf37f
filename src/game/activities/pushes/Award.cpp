#include "core/palette.h"
#include "core/text.h"
#include "game/connection/push.h"
#include "game/store/Activities.h"
#include "game/store/ChatHistory.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/ActivityId.h"
#include "game/store/records/RewardRecord.h"

namespace {
struct Prize {
    std::string uname;
    std::vector<RewardRecord> item;
    RECORD(uname, item)
};
}  // namespace

PUSH(Award, turnTreasure, const Prize& prize) {
    const auto& won = prize.item.at(0);
    const auto* item = the<ConfigData>().data.cfg_item.find(won.itemid);
    const auto name = item ? item->name : "";
    const SystemChatLine line{
        .text = TEXT("<1>天賜鴻運，恭喜<2>{1}<3>在轉盤奪寶活動中獲得珍藏道具<4>{2}<5>*{3}"),
        .colors = {palette("tan"), palette("green"), palette("tan"), palette("red"), palette("tan")},
        .names = {prize.uname, name, std::to_string(won.amount)}};
    if (!the<ChatHistory>().add(ChatChannel::system, line)) return;
    tell(Broadcast{TEXT("天賜鴻運，恭喜{1}在轉盤奪寶活動中獲得珍藏道具{2}*{3}", prize.uname, name, won.amount)});
}

PUSH(Award, finishOneCharge, const Json&) { tell(OneChargeFinished{}); }

// ---- There is something to fetch in one of the activities

PUSH(Award, finishActivity, int id) { tell(ActivityFinished{id}); }
PUSH(Award, finishActivityPrepare, const Json&) { tell(ActivityFinished{ActivityId::preparation}); }
PUSH(Award, finishContinuepayday, const Json&) { tell(ActivityFinished{ActivityId::topUpInARow}); }
PUSH(Award, completeActivityActive, const Json&) { tell(ActivityFinished{ActivityId::activeness}); }
PUSH(Award, finishAnniversary, const Json&) { tell(ActivityFinished{ActivityId::spentByAll}); }
PUSH(Award, finishLimitBigPay, const Json&) { tell(ActivityFinished{ActivityId::bigTopUp}); }

PUSH(Award, resetActivityPrepare, const std::vector<PreparationTask>& tasks) {
    the<Activities>().change(ActivityId::preparation, [&](Activity& own) { own.prepare = tasks; });
    tell(ActivityFinished{ActivityId::preparation});
}

static const PushHandler elsewhere({"Award@activityRookie"});
