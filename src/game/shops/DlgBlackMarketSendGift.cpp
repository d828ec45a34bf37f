#include "DlgBlackMarketSendGift.h"

#include <algorithm>

#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/market.h"

std::vector<ItemStack> ownGifts() {
    std::vector<ItemStack> owned;
    for (int gift = firstGift; gift <= lastGift; ++gift)
        if (const auto stack = the<Bag>().getItemById(gift); stack.amount > 0) owned.push_back(stack);
    return owned;
}

void DlgBlackMarketSendGift::onCreate() {
    on("btn_send", [this] { send(); });
}

void DlgBlackMarketSendGift::onShow(Given given) {
    tellLandlady = std::move(given);
    chosen = 0;
}

void DlgBlackMarketSendGift::draw() {
    const auto gifts = ownGifts();
    if (gifts.empty()) return onClose();
    if (std::ranges::none_of(gifts, [this](const auto& gift) { return gift.itemid == chosen; }))
        chosen = gifts.front().itemid;
    fillList(ui.scroll("scv_gift"), "DlgBlackMarketGiftItem.csb", int(gifts.size()),
             [this, gifts](const Ui& card, int i) {
                 const auto& [itemid, amount] = gifts[size_t(i)];
                 drawItem(card["img_item"], itemid, amount);
                 card.label("Text_name").setText(itemName(itemid));
                 card["img_select"].setVisible(itemid == chosen);
                 for (const auto* way : {"img_item", "img_card"})
                     card.on(way, [this, gift = itemid] {
                         chosen = gift;
                         draw();
                     });
             });
}

// The gift counts even if the player doesn't stay to be thanked. She thanks for her favourite at length. A player who
// is invited inside has given enough.
void DlgBlackMarketSendGift::send() {
    const auto thanksFor = [gift = chosen](const Json& reply) {
        auto thanks = from<GiftThanks>(reply);
        thanks.given = gift;
        return thanks;
    };
    const auto take = [thanksFor, tellLandlady = tellLandlady](const Json& reply) {
        const auto thanks = thanksFor(reply);
        addItem(thanks.given, -1);
        tellLandlady(thanks);
    };
    const auto shown = [this, thanksFor](const Json& reply) {
        const auto thanks = thanksFor(reply);
        if (thanks.isFavourite() || thanks.love >= InnerRoomRecord::needed) onClose();
    };
    claim({"Shop@giveGiftToBoss", chosen}, {.counted = take, .shown = shown});
}
