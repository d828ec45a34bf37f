#include "DlgEnding.h"

#include "core/Musicplay.h"
#include "core/UICommon.h"
#include "core/palette.h"
#include "core/pictures.h"
#include "engine/Armature.h"
#include "game/scene/SceneMain.h"
#include "game/scene/faces.h"
#include "game/scene/fitWidth.h"
#include "game/store/RoleState.h"
#include "game/story/DlgGameOverEvent.h"

namespace {
struct Look {
    const char *scenery, *frame, *sound;
};
constexpr Look looks[] = {{"triumph.jpg", "border_1033.png", "triumph"},
                          {"ending_lost.jpg", "border_1045.png", "defeat"},
                          {"ending_time.jpg", "border_1046.png", "defeat"}};

// The verdict comes down like a seal.
constexpr float stampFrom = .25f, stampTime = .25f;
void stamp(Node& node) {
    const auto scale = node.scale();
    node.setScale(scale * 2.4f);
    node.setOpacity(0);
    node.run(
        act::sequence(act::delay(stampFrom),
                      act::together(act::fadeIn(.12f), act::ease(act::exponentialIn, act::scaleTo(stampTime, scale)))));
}

void comeIn(Node& node, Vec from) {
    const auto place = node.position();
    node.setPosition(place + from);
    node.setOpacity(0);
    node.run(act::together(act::fadeIn(.3f), act::ease(act::exponentialOut, act::moveTo(.5f, place))));
}
}  // namespace

void DlgEnding::showVerdict(int picture, Mood mood, const RteList& words) {
    const auto& look = looks[mood];
    scene = 0;
    ui.image("img_scenery").setPicture(std::string("resources/bg/") + look.scenery);
    ui.image("img_lord").setPicture(lordPicture(the<RoleState>().uinfo.force));
    ui.image("Image_1").setPicture(std::string("resources/panel/") + look.frame);
    ui.image("img_title").setPicture(iconPicture(picture));
    auto& title = ui["pnl_title"].add(make<RichText>(words));
    title.setPosition(ui["pnl_title"].size().middle());
    fitWidth(title, ui["pnl_title"].width());  // on one line, however long the names in it are
    if (mood == triumph) {
        for (const auto* effect : {"recruiting2", "recruiting3", "shower", "wishes"}) UICommon::addEffectFile(effect);
        ui["pnl_wishes"].add(make<Armature>("wishes")).play(0, Loop::forever);
        view->run(act::sequence(act::delay(stampFrom + stampTime), act::call([this] { cheer(); })));
    }

    comeIn(ui["img_lord"], {-80, 0});
    comeIn(panel(), {0, -60});
    stamp(ui["img_title"]);
    the<Musicplay>().playEffect(look.sound);
}

// The verdict has struck: light breaks out behind it, and all throw petals.
void DlgEnding::cheer() {
    ui["pnl_rays"].setColor({255, 214, 130});
    ui["pnl_rays"].add(make<Armature>("recruiting2")).play(0, Loop::forever);
    ui["pnl_rays"].add(make<Armature>("recruiting3")).play(0, Loop::once);
    ui["pnl_shower"].add(make<Armature>("shower")).play(0, Loop::once);
}

void DlgEnding::showDeeds(const RteList& words) { UICommon::createRichTextCenter(ui["pnl_desc"], words); }

// Without the player's record the next scene is unknown. The tutorial has a story of its own: the scene that its
// victory opens is kept for later.
void DlgEnding::tellStory(const RoleRecord& player, Widget& wayOut) {
    constexpr float pause = 3;  // the victory is enjoyed first
    const auto& end = *myEnd();
    scene = player.uid ? sceneAfter(end, player) : 0;
    if (!scene || inTutorial()) return;
    const int office = hasRisen(end) ? the<RoleState>().uinfo.office : 0;
    wayOut.hide();
    // A last tap that was meant for the story doesn't lead out.
    const auto letGo = [this, &wayOut] {
        view->run(act::sequence(act::delay(.4f), act::call([&wayOut] { wayOut.show(); })));
    };
    const auto tell = [this, letGo, office] {
        the<SceneMain>().showDialog<DlgGameOverEvent>(scene, whileShown(letGo), office);
    };
    view->run(act::sequence(act::delay(pause), act::call(tell)));
}

void DlgEnding::keepStory() {
    if (scene) claim({"Achievement@setChapter", scene});
}

RteList endingWords(const std::string& tagged, const std::vector<std::string>& names) {
    constexpr Color words = palette("cream"), name = palette("gold");
    return TEXT_RTE(tagged, {words, name, words, name}, 24, names);
}

RteList deedsOf(const RoomRole& end) {
    return endingWords(TEXT("<1>本局遊戲中，您共消滅了<2>{1}股勢力<3>，最多擁有過<4>{2}座城池", end.country, end.city));
}
