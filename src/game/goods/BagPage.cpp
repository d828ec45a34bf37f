#include "BagPage.h"

#include "core/UICommon.h"
#include "game/scene/goods.h"

void BagPage::clearOffers() const {
    for (const auto* widget : {"btn_use", "btn_sale", "btn_throw", "btn_breakDown", "pnl_price", "pnl_time"})
        ui[widget].hide();
}

void BagPage::clearPanel() const {
    drawItem(ui["img_icon"], 0);
    describe("", "", {});
}

void BagPage::describe(const std::string& name, const std::string& count, const RteList& text) const {
    ui.label("Text_name").setText(name);
    ui["Text_numTip"].setVisible(!count.empty());
    ui.label("Text_num").setText(count);
    UICommon::addrteToScv(ui.scroll("scv_desc"), text);
}

void BagPage::offerUse(const UsePictures& look, float x, bool enabled) const {
    const auto file = [](const std::string& picture) { return "resources/btns/btn_" + picture + ".png"; };
    auto& button = ui.button("btn_use");
    button.setPictures(file(look.normal), file(look.pressed), file(look.disabled));
    button.setX(x);
    button.setEnabled(enabled);
    button.show();
}

void BagPage::drawPrice(const std::string& caption, int currency, int64_t price) const {
    ui["pnl_price"].show();
    ui.label("Text_priceTip").setText(caption);
    ui.image("img_price").setPicture(currencyPicture(currency));
    ui.label("Text_price").setText(std::to_string(price));
}
