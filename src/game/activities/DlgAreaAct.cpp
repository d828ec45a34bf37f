#include "DlgAreaAct.h"

#include <algorithm>

#include "core/pictures.h"
#include "engine/Files.h"
#include "game/platform/Platform.h"
#include "game/scene/countDown.h"
#include "game/scene/goods.h"
#include "game/shops/DlgCharge.h"
#include "game/store/Offers.h"
#include "game/store/news.h"
#include "game/store/rewards.h"
#include "tables/Award.h"

namespace {
constexpr float middle = 485;  // where an offer stands

// The server names it. A name that leads elsewhere, or to a picture that isn't here, shows nothing.
std::string pictureOf(const AreaAct& offer) {
    const auto& name = offer.icon_res;
    const bool isName = !name.empty() && name.find_first_of("/\\:") == std::string::npos && !contains(name, "..");
    const auto picture = "resources/icons/" + name;
    return isName && !Files::find(picture).empty() ? picture : "";
}
}  // namespace

void DlgAreaAct::onCreate() {
    on("btn_left", [this] { turn(-1); });
    on("btn_right", [this] { turn(1); });
    on("btn_charge", [this] { DlgCharge::openFor(*this); });
    hear([this](const OffersChanged&) { refresh(); });
}

// One may be taken by now. The others move up, and the player goes on looking at the same.
void DlgAreaAct::refresh() {
    const auto offers = the<Offers>().open();
    const auto seen = std::ranges::find(offers, pages[size_t(shown)].offer, &AreaAct::actId);
    if (seen != offers.end()) shown = int(seen - offers.begin());
    onShow();
}

void DlgAreaAct::onShow() {
    ui["pnl_page"].removeChildren();
    pages.clear();
    for (const auto& offer : the<Offers>().open()) addPage(offer);
    if (pages.empty()) return onClose();
    for (const auto* arrow : {"btn_left", "btn_right"}) ui[arrow].setVisible(pages.size() > 1);
    show(std::min(shown, int(pages.size()) - 1));
}

void DlgAreaAct::addPage(const AreaAct& offer) {
    const auto& page = pages.emplace_back(loadItem("DlgAreaActItem.csb"), offer.actId, offer.userendTs);
    ui["pnl_page"].add(page.view);
    const Ui own(*page.view);
    const auto award = from<Award>(offer.award);
    own.image("img_offer").setPicture(pictureOf(offer));
    own["lb_price"].setVisible(offer.sum > 0);
    own.label("lb_price").setText(the<Platform>().signOfEvents() + std::to_string(offer.sum));
    drawItem(own["img_item"], award.itemid);
    own.label("lb_award").setText(TEXT("{1}*{2}", itemName(award.itemid), award.amount));
}

void DlgAreaAct::drawDots() {
    constexpr int bright = 1155, pale = 1154;
    constexpr float apart = 15, centre = 105;
    auto& row = ui["pnl_dot"];
    row.removeChildren();
    const int count = int(pages.size());
    for (int i = 0; i < count && count > 1; ++i) {
        auto& dot = row.add(make<Image>(iconPicture(i == shown ? bright : pale)));
        dot.setPosition({centre + apart * float(i - count / 2), row.height() / 2});
    }
}

void DlgAreaAct::show(int page) {
    shown = page;
    for (int i = 0; i < int(pages.size()); ++i) {
        auto& view = *pages[size_t(i)].view;
        auto& ground = Ui(view)["img_bg"];
        view.stopActions();
        ground.stopActions();
        view.setOpacity(255);
        view.setVisible(i == shown);
        ground.setX(middle);
    }
    drawDots();
    countDown(ui.label("lb_time"), pages[size_t(shown)].end);
}

// The last one leaves to one side, then the next one comes from the other.
void DlgAreaAct::turn(int by) {
    constexpr float seconds = .1f, left = 435, right = 635;
    const int next = shown + by;
    if (next < 0 || next >= int(pages.size())) return;
    const auto before = pages[size_t(shown)].view, coming = pages[size_t(next)].view;
    show(next);

    auto &old = Ui(*before)["img_bg"], &ground = Ui(*coming)["img_bg"];
    before->show();
    before->run(act::sequence(act::fadeOut(seconds), act::hide()));
    old.run(act::moveTo(seconds, {by > 0 ? left : right, old.position().y}));
    coming->setOpacity(0);
    coming->run(act::sequence(act::delay(seconds), act::fadeIn(seconds)));
    ground.setX(by > 0 ? right : left);
    ground.run(act::sequence(act::delay(seconds), act::moveTo(seconds, {middle, ground.position().y})));
}
