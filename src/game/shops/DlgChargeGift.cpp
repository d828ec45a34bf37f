#include "DlgChargeGift.h"

#include "DlgCharge.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "game/platform/products.h"
#include "game/scene/countDown.h"
#include "game/scene/goods.h"
#include "game/store/Offers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/news.h"

void DlgChargeGift::onCreate() {
    on("btn_charge", [this] { DlgCharge::openFor(*this); });
}

void DlgChargeGift::draw() {
    const auto& offer = the<Offers>().charge_award;
    const auto* product = offer ? getProduct(offer->cfgid) : nullptr;
    const auto gift = from<Award>(offer ? offer->items : "");
    const auto* item = the<ConfigData>().data.cfg_item.find(gift.itemid);
    if (!product || !item || !the<TimeUtils>().secondsUntil(offer->endTs)) {
        onClose();
        the<Offers>().charge_award.reset();
        return void(tell(OffersChanged{}));
    }

    constexpr Color amber{255, 186, 77, 255};
    constexpr float size = 23;
    countDown(ui.label("Text_tsleft"), offer->endTs, [this] { draw(); });
    ui["pnl_money"].removeChildren();
    const auto words = TEXT("<1>在限定時間內完成<2>{1}<3>儲值，您將獲得：", priceWithCurrency(*product));
    UICommon::createRichTextCenter(ui["pnl_money"], TEXT_RTE(words, {amber, palette("green"), amber}, size));
    ui.image("img_item2").setPicture(itemPicture(gift.itemid));
    ui.label("Text_num2").setText(TEXT("x{1}", gift.amount));
    ui.label("Text_name2").setText(item->name);
}
