#include "Place.h"

#include <algorithm>
#include <random>

#include "Buildings.h"
#include "core/BtnClickActions.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/scene/Screen.h"
#include "game/scene/countDown.h"

namespace {
struct Kind {
    const char *name, *animation;
};
const Kind& kindOf(const BuildingRecord& building) {
    static const Kind kinds[] = {{"民居", "mingju"}, {"市集", "shichang"}, {"農田", "nongtian"}};
    return kinds[building.kind() - BuildingRecord::residence];
}

// A building's look changes three times as it grows.
std::string movementAt(int level) {
    constexpr int step = 5, most = 4;
    return "idle" + std::to_string(std::min(1 + level / step, most));
}

// A random start, so that not all chimneys smoke at once.
int anyFrame(int frames) {
    static std::minstd_rand random;
    return int(random() % unsigned(std::max(frames, 1)));
}

Widget& addSign(Node& signs, const Widget& ground) {
    constexpr float below = 32;  // at its foot
    auto& board = signs.add(loadItem("LayerCityItem.csb"));
    board.setPosition(ground.position() - Vec{0, below});
    return board;
}
}  // namespace

Place::Place(Widget& ground, Node& signs) : ground(ground), ui(ground), board(addSign(signs, ground)) {
    sign = Ui(board);
    clear();
}

void Place::clear() {
    ground.hide();
    board.hide();
}

void Place::drawEmpty() {
    ui["pnl_house"].removeChildren();
    ui["img_plot"].show();
    ground.show();
    board.hide();
}

void Place::draw(const BuildingRecord& building) {
    drawEmpty();
    ui["img_plot"].hide();
    board.show();
    sign.label("Text_name").setText("Lv" + std::to_string(building.level()) + " " + TEXT(kindOf(building).name));

    const std::string animation = building.level() ? kindOf(building).animation : "gongdi";
    Armature::loadFile("building/" + animation + ".ExportJson");
    auto& house = add(animation);
    house.play(building.level() ? movementAt(building.level()) : "idle");
    house.goTo(anyFrame(house.frames()));
    drawWork(building);
}

void Place::drawWork(const BuildingRecord& building) {
    auto& time = sign.label("Text_time");
    const bool works = the<TimeUtils>().secondsUntil(building.upgradeTs);
    time.setVisible(works);
    time.stopActions();
    if (!works) return;
    UICommon::addEffectFile("hammer");
    add("hammer", 1.5f).play("Animation1", Loop::forever);
    countDown(time, building.upgradeTs, [position = building.position] { the<Buildings>().finish(position); });
}

void Place::drawDust() {
    UICommon::addEffectFile("smoke");
    auto& dust = add("smoke", 1.8f);
    dust.play("Animation1", Loop::once);
    BtnClickActions::endAnimationCall(dust);
}

Armature& Place::add(const std::string& animation, float scale) {
    auto& added = ui["pnl_house"].add(make<Armature>(animation));
    added.setScale(scale);
    return added;
}
