#include "DlgOffice.h"

#include <algorithm>

#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillList.h"
#include "game/scene/fitWidth.h"
#include "game/scene/officePicture.h"
#include "game/scene/rewards.h"
#include "game/store/OfficeGifts.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"

namespace {
constexpr int rows = 13;  // all but the prince's: it comes with another's victory

Armature& addChest(Button& button) {
    auto& chest = button.add(make<Armature>("open_the_treasure"));
    chest.setPosition(button.size().middle());
    return chest;
}

// Scrolls the list no farther than needed.
void bringIntoSight(ScrollView& list, const Node& node) {
    const auto edge = [&](float y) { return list.fromScene(node.toScene({0, y})).y; };
    const float below = std::max(-edge(0), 0.f), above = std::max(edge(node.height()) - list.height(), 0.f);
    list.setOffset(list.offset() + Vec{0, below - above});
}

int officeAt(int row) { return row ? offices::prince - row : offices::emperor; }

// The rights that come with an office.
const std::map<int, std::vector<const char*>> rights = {
    {2, {"自動升級城池建築", "戰後武將自動補兵"}},
    {3, {"開啟征戰寶箱獎勵", "開啟君主經驗任務", "可觀戰皇帝爭奪戰"}},
    {4, {"開啟兵種系統", "商店刷新冷卻減少", "一次出征9個武將"}},
    {5, {"可重置武將武魂", "免費招募冷卻減半"}},
    {6, {"額外一次免費武魂重置"}},
    {offices::emperor, {"可分封3個武將"}},
};
}  // namespace

void DlgOffice::open(const Screen& view) {
    view.ask({"Role@getOfficeGift"}, [](const Json& fetched) {
        the<OfficeGifts>().init(fetched);
        the<SceneMain>().showDialogNow<DlgOffice>();
    });
}

void DlgOffice::onCreate() { UICommon::addEffectFile("open_the_treasure"); }

void DlgOffice::onShow() {
    opened = 0;
    if (const auto shown = content.lock()) shown->remove();
    draw();
    // The player's own office can be seen.
    auto& list = ui.scroll("src_list");
    const float fromTop = std::clamp(.905f - .101f * float(the<RoleState>().uinfo.office - 3), 0.f, 1.f);
    list.setOffset({0, (list.height() - list.inner().height) * (1 - fromTop)});
}

void DlgOffice::draw() {
    fillList(ui.scroll("src_list"), "DlgOfficeItem.csb", rows,
             [this](const Ui& row, int index) { drawOffice(row, officeAt(index)); });
}

void DlgOffice::drawOffice(const Ui& row, int office) {
    const auto& brings = *the<ConfigData>().data.cfg_office.find(office);
    const bool own = office == the<RoleState>().uinfo.office;
    row.image("img_back").setPicture(own ? "resources/panel/border_1146.png" : "resources/panel/border_1145.png");
    row.image("img_office").setPicture(officePicture(office));
    row.label("Text_coin").setText("+" + std::to_string(brings.coin) + "%");
    row.label("Text_exp").setText("+" + std::to_string(brings.generalExp) + "%");
    row.label("Text_tactic").setText(TEXT("{1}個", brings.tactic));
    const auto known = rights.find(office);
    for (size_t i = 0; i < 3; ++i)
        row.label("Text_right" + std::to_string(i + 1))
            .setText(known == rights.end() || i >= known->second.size() ? "" : TEXT(known->second[i]));
    drawGift(row, office);
}

void DlgOffice::drawGift(const Ui& row, int office) {
    constexpr int firstWithout = 8;
    auto& button = row.button("btn_get");
    const auto gift = the<OfficeGifts>().at(office);
    row["Text_soon"].setVisible(office >= firstWithout);
    button.setVisible(gift != OfficeGift::none);
    const auto look = buttonPicture(gift == OfficeGift::fetched ? 1407 : gift == OfficeGift::waits ? 1406 : 1405);
    button.setPictures(look, look);
    row.on("btn_get",
           [this, office, gift, &button] { gift == OfficeGift::waits ? fetch(office) : showContent(office, button); });
    button.setTouchable(gift == OfficeGift::waits || gift == OfficeGift::locked);

    // What moves or is open on it stays as long as the gift is the same.
    const int shown = 10 * office + int(gift);
    if (std::exchange(button.tag, shown) == shown) return;
    button.removeChildren();
    if (gift == OfficeGift::waits) addChest(button).play("Animation1", Loop::forever);
    if (office != opened) return;
    opened = 0;
    auto& chest = addChest(button);
    chest.play("Animation2", Loop::once);
    chest.run(act::sequence(act::delay(1), act::call([&chest] { chest.remove(); })));
}

void DlgOffice::fetch(int office) {
    const auto take = [office](const Json& gift) {
        addItemArry(from<Rewards>(gift));
        the<OfficeGifts>().take(office);
    };
    claim({"Role@fetchOfficeGift", office},
          {.counted = take, .shown = [this, office](const Json&) { opened = office; }});
}

// Beside the button. The next tap only closes it.
void DlgOffice::showContent(int office, Widget& button) {
    if (const auto shown = content.lock(); shown && shown->parent()) return shown->remove();
    const auto* gift = the<ConfigData>().data.cfg_office_gift.find(office);
    if (!gift) return;
    const auto tip = cloneOf(dynamic_cast<const Widget&>(ui["img_tips"]));
    const Ui lines(*tip);
    constexpr float column = 258;
    for (size_t i = 0; i < 7; ++i) {
        const auto* award = i < gift->awards.size() ? &gift->awards[i] : nullptr;
        auto& line = lines.label("Text_" + std::to_string(i + 1));
        line.setText(award ? TEXT("{1}x{2}", itemName(award->itemid), award->amount) : "");
        fitWidth(line, column);
    }
    tip->onClick([tip = std::weak_ptr(tip)] {
        if (const auto shown = tip.lock()) shown->remove();
    });
    button.add(tip);
    tip->setPosition({0, button.height() / 2});
    tip->setScale(1 / button.scale().x);  // on an enlarged button its words would blur
    tip->show();
    content = tip;
    bringIntoSight(ui.scroll("src_list"), *tip);
}
