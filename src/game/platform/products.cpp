#include "products.h"

#include <algorithm>
#include <set>

#include "Platform.h"
#include "core/Config.h"
#include "core/tell.h"
#include "core/text.h"
#include "core/toast.h"
#include "game/scene/Screen.h"
#include "game/store/answers.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/topUp.h"
#include "news.h"

namespace {
struct Currency {
    int code;
    const char *language, *price;
};
constexpr Currency currencies[] = {{3, "ja", "￥{1}"},  {4, "ko", "₩{1}"},     {5, "tw", "NT${1}"},
                                   {6, "hk", "HK${1}"}, {dollars, "", "${1}"}, {yuan, "", "￥{1}"}};
}  // namespace

int getChargeCurrency() {
    if (the<Platform>().isChineseMainland()) return yuan;
    auto language = the<Config>().LANGUAGE;
    std::ranges::transform(language, language.begin(), [](unsigned char c) { return std::tolower(c); });
    return std::ranges::find_if(currencies, [&](const auto& one) { return contains(language, one.language); })->code;
}

const CfgCharge* getProduct(int id) { return the<ConfigData>().data.cfg_charge.find(getChargeCurrency(), id); }

// In dollars everything costs a cent less than it seems.
std::string priceOf(const CfgCharge& product) {
    return textForm(product.currency == dollars ? product.fee - .01 : double(product.fee));
}

std::string priceWithCurrency(const CfgCharge& product) {
    const auto* currency = std::ranges::find(currencies, product.currency, &Currency::code);
    return fill(currency->price, {priceOf(product)});
}

namespace {
// A player who has waited on and bought anew has several orders for one purchase, and pays for one of them.
struct Wanted {
    std::set<int> products;  // since the store has last opened for them
};
}  // namespace

void buyProduct(const Screen& screen, const CfgCharge& product, const std::string& name) {
    the<Wanted>().products.insert(product.id);
    screen.claim(
        {"Charge@charge", product.currency, product.id, the<Platform>().platformName, the<Config>().APP_VERSION},
        [product, name](const Json& order) {
            const auto id = from<std::string>(order);
            if (id.empty()) return showTextTip(TEXT("未知網路錯誤"));  // nobody would get what was paid for
            if (!the<Wanted>().products.erase(product.id)) return;
            the<Platform>().buyItem(id, product.fee, name, product.id);
        });
}

void askOffer() { askAnew("Charge@getChargeAward"); }

// Its gift comes once, and the gold may be credited long after the store has spoken.
static const Hears credited([](const PurchaseCredited&) { askOffer(); });
