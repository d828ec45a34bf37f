#include "cutIn.h"

#include "Turn.h"
#include "core/Config.h"
#include "core/modules.h"
#include "engine/Image.h"
#include "game/store/config/ConfigData.h"
#include "lords.h"
#include "playOnce.h"

namespace {
constexpr float come = .2f, stay = .65f, go = .25f;
constexpr int awakened = 4;

Action appear() { return act::sequence(act::fadeIn(come), act::delay(stay), act::fadeOut(go), act::removeSelf()); }

Image& put(Node& on, const std::string& picture, Vec at) {
    auto& image = on.add(make<Image>(picture));
    image.setAnchor({.5, .5});
    image.setPosition(at);
    return image;
}

// `way` is 1 from the left, -1 from the right; then all of it is mirrored, except for a general who looks that way
// already.
void showGeneral(const Turn& turn, const CfgGeneral& general, const BattleUnitRecord& unit, float edge, float way) {
    auto& layer = turn.field.cutIns();
    constexpr const char* lights[] = {"yishi_zi", "yishi_cheng"};  // purple and orange
    if (general.quality >= 3)
        playOnce(layer, "yishi_BG", lights[general.quality > 3], {edge, 0}).setScale({1.17f * way, 1.17f});
    const bool art = unit.awakenLv == awakened && general.awakenCard == 1;
    const std::string pictures[] = {(art ? "general_awaken/" : "general/") + general.card + ".png",
                                    "sheet/icon_" + std::to_string(1001 + general.quality) + ".png"};  // and its frame
    for (const auto& picture : pictures) {
        auto& card = put(layer, picture, {edge - 90 * way, 0});
        card.setAnchor({.5, 0});
        card.setScale(Vec{facing(general, way > 0), 1} * 1.35f);
        card.run(act::sequence(
            act::ease(act::exponentialOut, act::moveBy(come, {225 * way, 0})), act::moveBy(stay, {25 * way, 0}),
            act::together(act::fadeOut(go), act::ease(act::exponentialIn, act::moveBy(.2f, {225 * way, 0}))),
            act::removeSelf()));
    }
}
}  // namespace

void showCutIn(const Turn& turn) {
    const auto unit = turn.field.units.find(turn.actor->id);
    if (unit == turn.field.units.end()) return;
    const bool attacks = turn.field.attacks(turn.actor->id);
    const float edge = attacks ? 0 : the<Config>().GAME_SCREEN_SIZE.width, way = attacks ? 1.f : -1.f;
    if (const auto* general = the<ConfigData>().data.cfg_general.find(unit->second.gid))
        showGeneral(turn, *general, unit->second, edge, way);

    auto& layer = turn.field.cutIns();
    const Vec at{edge + 293 * way, 95};  // below his face
    auto& ink = put(layer, "resources/icons/battle_ink.png", at);
    auto& word = put(layer, "skill_words/" + turn.skill->res + ".png", at);
    for (auto* image : {&ink, &word}) {
        image->setOpacity(0);
        image->run(appear());
    }
    word.setScale(3);
    word.run(act::scaleTo(come, 1));
}
