#include "DlgBlackMarketSendGift.h"

#include <algorithm>

#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"
#include "game/store/Bag.h"
#include "game/store/market.h"
#include "sayings.h"

const char* GiftThanks::words() const { return landlady::favourites[size_t(given - firstGift)].thanks; }

std::vector<ItemStack> ownGifts() {
    std::vector<ItemStack> owned;
    for (int gift = firstGift; gift <= lastGift; ++gift)
        if (const auto stack = the<Bag>().getItemById(gift); stack.amount > 0) owned.push_back(stack);
    return owned;
}

void DlgBlackMarketSendGift::onCreate() {
    if (!build("DlgBlackMarketSendGift.csb")) return;
    on("btn_send", [this] { send(); });
    hear([this](const BelongingsChanged&) { draw(); });
}

void DlgBlackMarketSendGift::onShow(Given given) {
    tellLandlady = std::move(given);
    chosen = 0;
    draw();
}

void DlgBlackMarketSendGift::draw() {
    gifts = ownGifts();
    if (std::ranges::none_of(gifts, [this](const auto& gift) { return gift.itemid == chosen; }))
        chosen = gifts.empty() ? 0 : gifts.front().itemid;
    fillList(ui.scroll("scv_gift"), "DlgBlackMarketGiftItem.csb", int(gifts.size()), [this](const Ui& card, int i) {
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

void DlgBlackMarketSendGift::send() {
    if (!chosen) return;
    const auto count = [gift = chosen](const Json&) { addItem(gift, -1); };
    claim({"Shop@giveGiftToBoss", chosen}, count, [this, gift = chosen](const Json& reply) {
        auto thanks = from<GiftThanks>(reply);
        thanks.given = gift;
        tellLandlady(thanks);
        goOn(thanks);
    });
}

// The favourite is thanked for at length, and who is invited inside has given enough.
void DlgBlackMarketSendGift::goOn(const GiftThanks& thanks) {
    draw();
    if (gifts.empty() || thanks.isFavourite() || thanks.love >= InnerRoomRecord::needed) onClose();
}
