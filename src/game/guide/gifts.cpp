#include "gifts.h"

#include "core/Config.h"
#include "core/Musicplay.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "engine/Sight.h"
#include "game/scene/Screen.h"
#include "game/scene/generals.h"
#include "game/scene/goods.h"
#include "game/scene/rewards.h"

namespace {
enum class Gift { none, generals, chest, items, stack };

Gift giftOf(const CfgGuide& step) {
    const std::pair place(step.id, step.step);
    if (place == std::pair(1, 8)) return Gift::generals;
    if (place == std::pair(3, 3)) return Gift::chest;
    if (place == std::pair(11, 3)) return Gift::items;
    return place == std::pair(17, 6) ? Gift::stack : Gift::none;
}

// Where the button stands, as the stage in the middle sees it.
Vec placeOf(const Node& stage, const std::string& button) {
    constexpr Vec corner{510, -319};  // of a screen that has no such button now
    const float margin = (the<Config>().GAME_SCREEN_SIZE.width - 1125) / 2;
    const auto seen = look();
    const auto* sight = find(seen, button);
    return sight ? stage.fromScene({sight->area.x + sight->area.width / 2, sight->area.y + sight->area.height / 2})
                 : corner + Vec{margin, 0};
}

// Returns when it has landed.
float fly(Node& gift, float after, float way, Vec to) {
    constexpr float shrinking = .6f, small = .1f;
    gift.run(act::sequence(act::delay(after),
                           act::together(act::moveTo(way, to), act::scaleTo(shrinking, gift.scale() * small)),
                           act::removeSelf()));
    return after + shrinking;
}

constexpr float rising = .5f;

// The gift rises softly from its place.
void rise(Node& gift, float after, Vec to) {
    gift.setOpacity(0);
    gift.run(act::sequence(act::delay(after),
                           act::together(act::fadeIn(.2f), act::ease(act::exponentialOut, act::moveTo(rising, to)))));
}

// The generals come in one after the other, and leave when all have been seen.
float showGenerals(const std::vector<int>& gids, Node& stage) {
    constexpr float apart = 160, size = .85f, after = .3f, shown = 1.6f;
    const float arrived = after * float(gids.size()) + rising;
    const auto to = placeOf(stage, "btn_wujiang");
    float landed = 0;
    for (size_t i = 0; i < gids.size(); ++i) {
        auto& card = stage.add(loadItem("DlgRecruitGeneralItem.csb"));
        card.setAnchor({.5, .5});
        card.setScale(size);
        const Vec place{apart * (float(i) - 1), 0};
        card.setPosition(place - Vec{0, 60});
        const Ui ui(card);
        ui["img_reverse"].hide();
        ui["pnl_node"].show();
        drawGeneral(ui, {.gid = gids[i], .level = 1});
        rise(card, after * float(i), place);
        landed = fly(card, arrived + shown + after * float(i), .4f, to);
    }
    return landed;
}

Image& addItem(int itemid, float size, Node& stage) {
    auto& icon = stage.add(make<Image>(itemPicture(itemid)));
    icon.setAnchor({.5, .5});
    icon.setSize({size, size});
    return icon;
}

float showItems(const std::vector<int>& items, Node& stage) {
    constexpr float apart = 80, size = 76, after = .5f;
    const auto to = placeOf(stage, "btn_bag");
    float landed = 0;
    for (size_t i = 0; i < items.size(); ++i) {
        auto& icon = addItem(items[i], size, stage);
        icon.setPosition({apart * (float(i) - float(items.size() - 1) / 2), 0});
        landed = fly(icon, after * float(i + 1), .6f, to);
    }
    return landed;
}

// The chest springs open, and what is in it rises for all to see before it flies away. The chest stays.
float showChest(const std::vector<int>& items, Node& stage) {
    constexpr Vec place{0, -10};
    constexpr float apart = 104, size = 92, opened = 1.3f, shown = .7f;
    UICommon::addEffectFile("buried_chest");
    auto& chest = stage.add(make<Armature>("buried_chest"));
    chest.setPosition(place);
    chest.onEnd([&chest](const std::string&) { chest.play("shine", Loop::forever); });
    chest.play("open", Loop::once);
    the<Musicplay>().playEffect("chest");

    const auto to = placeOf(stage, "btn_bag");
    float landed = 0;
    for (size_t i = 0; i < items.size(); ++i) {
        auto& icon = addItem(items[i], size, stage);
        const Vec above{apart * (float(i) - float(items.size() - 1) / 2), 184};
        icon.setPosition(place);
        rise(icon, opened, above);
        landed = fly(icon, opened + rising + shown + .3f * float(i), .6f, to);
    }
    return landed;
}

float showStack(int itemid, int amount, Node& stage) {
    auto& icon = addItem(itemid, 120, stage);
    auto& count = icon.add(make<Label>(TEXT("x{1}", amount), 24.f));
    count.setAnchor({1, .5});
    count.setPosition({120, 12});
    takeOver({{.itemid = itemid, .amount = amount}});
    return fly(icon, .5f, .6f, placeOf(stage, "btn_bag"));
}
}  // namespace

bool bringsGifts(const CfgGuide& step) { return giftOf(step) != Gift::none && !step.additional.empty(); }

void showGifts(const CfgGuide& step, Node& stage, Act landed) {
    const auto& what = step.additional;
    const auto gift = giftOf(step);
    const float seconds = gift == Gift::generals ? showGenerals(what, stage)
                          : gift == Gift::chest  ? showChest(what, stage)
                          : gift == Gift::items  ? showItems(what, stage)
                                                 : showStack(what[0], what.size() > 1 ? what[1] : 1, stage);
    stage.run(act::sequence(act::delay(seconds), act::call(std::move(landed))));
}
