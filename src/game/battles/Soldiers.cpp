#include "Soldiers.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "core/UICommon.h"
#include "game/store/config/ConfigTactics.h"
#include "playOnce.h"

namespace {
constexpr int columnSize = 5;

int formationOf(const BattleUnitRecord& unit) {
    if (unit.id == 0) return 3;
    switch (unit.armytype) {
        case 3:
        case 10:
        case 15:
        case 16:
            return 6;
        case 4:
            return 4;
        case 6:
            return 5;
        default:
            return 1;
    }
}

int random(int below) {
    static std::minstd_rand dice{std::random_device()()};
    return int(dice() % unsigned(below));
}

bool isIn(int column, size_t figure) { return column == 0 || int(figure) / columnSize == column - 1; }
}  // namespace

Soldiers::Soldiers(const BattleUnitRecord& unit, bool attacks)
    : model(ConfigTactics::ArmModel(unit.armytype)), side(attacks ? "_u" : "_d"), number(std::max(unit.id, 0)) {
    UICommon::addArmyFile(model);
    for (const auto place : ConfigTactics::ArmyTeamFormat(formationOf(unit))) {
        auto figure = make<Armature>(model);
        figure->setPosition(place);
        figure->onEnd([this, armature = figure.get()](const std::string& movement) {
            movement == "dead" + side ? armature->hide() : stand(*armature);
        });
        add(figure, int(-place.y));
        figures.push_back({figure, place});
    }
    left = figures.size();
    stand();
}

void Soldiers::play(Armature& figure, const std::string& movement, float delay) {
    figure.stopActions();
    if (delay == 0) return figure.play(movement + side);
    figure.run(act::sequence(act::delay(delay), act::call([&figure, name = movement + side] { figure.play(name); })));
}

void Soldiers::playAll(const std::string& movement, bool scattered) {
    if (scattered) scatter();
    for (auto& figure : standing()) play(*figure.armature, movement, scattered ? figure.delay : 0);
}

// Never two at once: the step has no divisor in common with the number of places.
void Soldiers::scatter(int column) {
    constexpr size_t steps[] = {7, 11, 13};
    const size_t places = std::max<size_t>(figures.size(), 10), step = steps[random(3)];
    for (size_t i = 0; i < figures.size(); ++i)
        if (isIn(column, i)) figures[i].delay = .02f * float((i + 1) * step % places + 1);
}

void Soldiers::stand() {
    for (auto& figure : standing()) stand(*figure.armature);
}

// They breathe in steps of six frames. Those of a unit take them together, so that most of the time nothing has to be
// drawn anew.
void Soldiers::stand(Armature& figure) const {
    constexpr int step = 6, framesPerSecond = 30;
    const int together = (int(std::lround(time * framesPerSecond)) + number) % step;
    figure.play("stand" + side, Loop::asFile, together + step * random(5));
}

void Soldiers::advance(float elapsed) {
    time += elapsed;
    Node::advance(elapsed);
}

// On their way home they turn round.
void Soldiers::march(bool home) {
    for (auto& figure : standing()) play(*figure.armature, home ? "home" : "run");
}
void Soldiers::skill() { playAll("skill", false); }

// Away from the enemy and back, then once more by half.
void Soldiers::hit() {
    playAll("hit", false);
    constexpr float time = .2f;
    const Vec push = Vec{6, 3} * (side == "_u" ? -1.f : 1.f);
    run(act::sequence(act::moveBy(time * 2 / 3, push), act::moveBy(time * 2 / 3, push * -1),
                      act::moveBy(time / 3, push * .5f), act::moveBy(time / 3, push * -.5f)));
}

void Soldiers::turnRed() {
    stop(flash);
    setColor({255, 74, 0});
    flash = run(act::sequence(act::delay(.3f), act::tintTo(.2f, {})));
}

void Soldiers::attack(int column) {
    scatter(column);
    for (size_t i = 0; i < left; ++i)
        if (isIn(column, i)) play(*figures[i].armature, "attack", figures[i].delay);
}

void Soldiers::die() { playAll("dead", true); }

void Soldiers::thinOut(double share, Node* ground) {
    const auto rest = std::max<size_t>(1, size_t(std::ceil(share * double(figures.size()))));
    for (; left > rest; --left) {
        const auto& fallen = figures[left - 1];
        fallen.armature->remove();
        if (ground)
            playOnce(*ground, model, "dead" + side, parent()->position() + fallen.place).setOrder(parent()->order());
    }
    for (; left < rest; ++left) {
        const auto& healed = figures[left];
        stand(add(healed.armature, int(-healed.place.y)));
    }
}

std::vector<Soldiers::Shot> Soldiers::shots(int column) const {
    std::vector<Shot> all;
    for (size_t i = 0; i < left; ++i)
        if (isIn(column, i)) all.push_back({figures[i].place, figures[i].delay});
    return all;
}
