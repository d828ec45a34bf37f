#include "DlgCharge.h"

#include "DlgChargeinJp.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/platform/news.h"
#include "game/platform/products.h"
#include "game/scene/SceneMain.h"
#include "game/store/Offers.h"
#include "game/store/formulas/topUp.h"
#include "game/store/news.h"
#include "game/store/rewards.h"
#include "minors.h"

namespace {
struct Purchase {
    int cfgid = 0;
    int64_t fetchtime = 0;
    RECORD(cfgid, fetchtime)
};

// The currency and the price share the middle of the button, however long they are.
void centrePrice(const Ui& tile) {
    constexpr float gap = 8;
    auto &currency = tile["Image_tag"], &price = tile["lb_price"];
    const float width = currency.width() + gap + tile.label("lb_price").drawnSize().width;
    const float left = (tile["btn_fee"].width() - width) / 2;
    currency.setX(left);
    price.setX(left + currency.width() + gap);
}
}  // namespace

void DlgCharge::openFor(Dlg& buyer) {
    buyer.onClose();
    the<SceneMain>().showDialog<DlgCharge>();
}

void DlgCharge::onCreate() {
    for (int package = 1; package <= Product::mostPackages && getProduct(package); ++package) addTile(package);
    UICommon::setTextNode(ui.label("Text_2"), {31, 90, 138, 255});
    on("Text_2", [] { the<SceneMain>().showDialog<DlgChargeinJp>(); });
    hear([this](const PurchaseCredited&) {
        credited.came();
        askPurchases();
    });
    hear([](const NewDay&) { askOffer(); });
    scheduleNode(
        *view, [this] { draw(); }, 1);
}

void DlgCharge::onShow() {
    bought.reset();
    askPurchases();
    askOffer();
    if (limitsMinors()) askAge();
}

// ---- The packages

void DlgCharge::addTile(int package) {
    constexpr int perRow = 3, pictures = 1077;
    constexpr float pulse = .5f;
    auto& tile = ui["pnl_list"].add(loadItem("DlgChargeItem.csb"));
    tile.setName("item" + std::to_string(package));
    const int row = (package - 1) / perRow, place = (package - 1) % perRow;
    tile.setPosition({float(place) * tile.width(), float(1 - row) * tile.height()});

    const Ui own(tile);
    const auto& product = *getProduct(package);
    own.image("Image_tag").setPicture("resources/icons/m_" + product.tag + ".png");
    own.label("lb_price").setText(priceOf(product));
    centrePrice(own);
    own.label("lb_gold").setText(TEXT("{1}元寶", product.gold));
    own.image("img_icon").setPicture(iconPicture(package < Product::mostPackages ? pictures + package : 1161));
    own["img_flag"].run(act::forever(act::sequence(act::scaleTo(pulse, 1.2f), act::scaleTo(pulse, 1.f))));
    for (const auto* way : {"ui", "btn_fee"}) own.on(way, [this, package] { buy(package); });
}

void DlgCharge::draw() {
    for (int package = 1; ui.has("item" + std::to_string(package)); ++package) drawBonus(package);
}

// An offer's gift takes the place of the usual bonus.
void DlgCharge::drawBonus(int package) const {
    constexpr int gift = 1117, daily = 1084, first = 1083;
    const auto& product = *getProduct(package);
    const auto& offer = the<Offers>().charge_award;
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const bool hasGift = offer && offer->cfgid == package && offer->endTs > now;
    std::optional<int64_t> latest;
    if (bought && bought->contains(package)) latest = bought->at(package);
    const bool shown = hasGift || bringsBonus(product.flag, latest, now);

    const Ui own(ui["item" + std::to_string(package)]);
    auto words = TEXT("額外贈送{1}元寶", product.extra);
    if (hasGift) {
        const auto items = from<Award>(offer->items);
        words = TEXT("額外贈送{1}x{2}", itemName(items.itemid), items.amount);
    }
    own.label("lb_exGold").setText(words);
    own["lb_exGold"].setVisible(shown && (hasGift || bought));
    own.image("img_flag").setPicture(iconPicture(hasGift ? gift : product.flag == 1 ? daily : first));
    own["img_flag"].setVisible(shown);
}

// An answer that was on its way already may lack the latest purchase.
void DlgCharge::askPurchases() {
    ask({"Charge@getChargeInfo"}, [this](const Json& history) {
        if (credited.isNewerThanAnswer()) return askPurchases();
        bought.emplace();
        for (const auto& [package, time] : from<std::vector<Purchase>>(history)) (*bought)[package] = time;
    });
}

// ---- Buying

void DlgCharge::buy(int package) const {
    const auto order = [this, package] {
        const auto& product = *getProduct(package);
        buyProduct(*this, product, TEXT("{1}元寶", product.gold));
    };
    if (!limitsMinors()) return order();
    ask({"Adults@getAdults"}, [=](const Json& reply) {
        if (!from<Minor>(reply).mayBuy(package))
            return showTextTip(TEXT("今回のチャージは未成年規制の規定額を超過するため、購入できません。"));
        order();
    });
}

// The notice for minors shows only where the server counts what they spend.
void DlgCharge::askAge() {
    for (const auto* line : {"Text_1", "Text_2"}) ui[line].hide();
    ask({"Adults@getAdults"}, [this](const Json& record) {
        for (const auto* line : {"Text_1", "Text_2"}) ui[line].setVisible(record.is_object());
    });
}
