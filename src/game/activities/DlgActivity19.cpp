#include "DlgActivity19.h"

#include "ActivityBase.h"
#include "core/UICommon.h"
#include "core/now.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/connection/LatestNews.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/shops/DlgCharge.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"
#include "game/store/records/events.h"

namespace {
DailyGift& gift() { return the<DailyGift>(); }

struct LatestTopUp : LatestNews {};
const Hears finished([](const OneChargeFinished&) { the<LatestTopUp>().came(); });
}  // namespace

// An answer that was on its way when the top-up arrived would ask the player for another one.
void DlgActivity19::open(const Screen& view) {
    view.ask({"Award@getOneCharge"}, [&view](const Json& reply) {
        if (the<LatestTopUp>().isNewerThanAnswer()) return open(view);
        gift() = from<DailyGift>(reply);
        if (gift().end(now())) return the<SceneMain>().showDialogNow<DlgActivity19>();
        showTextTip(TEXT("活動已結束"));
    });
}

void DlgActivity19::onCreate() {
    on("btn_charge", [this] { press(); });
    hear([](const OneChargeFinished&) {
        gift().chargeTs = now();
        if (gift().fetchTs < gameDay(now())) gift().fetchTs = 0;  // that was yesterday's
        return true;
    });
}

void DlgActivity19::draw() {
    ui.label("lb_sign").setText(the<Platform>().signOfEvents());
    ui.label("lb_fee").setText(std::to_string(gift().fee));
    UICommon::setUIsleftPos2({&ui["lb_sign"], &ui["lb_fee"]});
    ui.label("lb_time").setText(TimeUtils::getTimeDateCHN3(gift().ets));
    UICommon::setUIsleftPos2({&ui["Text_2"], &ui["lb_time"]});
    drawAwards();
    drawButton();
}

void DlgActivity19::drawAwards() {
    const auto* row = the<ConfigData>().data.cfg_activity_onecharge.find(gift().currency, gift().fee);
    const auto awards = row ? row->awards : Awards();
    for (size_t i = 0; i < 2; ++i) {
        const auto number = std::to_string(i + 1);
        const auto award = i < awards.size() ? awards[i] : Award();
        drawAward(ui.image("img_item" + number), ui.label("Text_count" + number), award);
        for (const auto* part : {"img_item", "Text_count"}) ui[part + number].setVisible(award.itemid);
    }
}

void DlgActivity19::drawButton() {
    constexpr int topUp = 1262;
    auto& button = ui.button("btn_charge");
    if (gift().isReady() || gift().isFetched())
        return drawFetchButton(button, gift().isReady() ? Tier::ready : Tier::fetched);
    setButtonPicture(button, topUp);
    button.setTouchable(true);
}

void DlgActivity19::press() {
    if (!gift().isReady()) return DlgCharge::openFor(*this);
    const auto take = [](const Json& pairs) {
        Rewards rewards;
        for (const auto& pair : from<std::vector<std::vector<int>>>(pairs))
            if (pair.size() > 1) rewards.push_back({.itemid = pair[0], .amount = pair[1]});
        gift().fetchTs = now();
        receive(rewards);
        showTextTip(TEXT("領取成功"));
    };
    claim({"Award@fetchOneCharge"}, take);
}
