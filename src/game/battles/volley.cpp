#include "volley.h"

#include <cmath>
#include <numbers>

#include "core/Musicplay.h"
#include "core/modules.h"
#include "engine/Image.h"
#include "places.h"

namespace {
constexpr float flight = .65f, boltFlight = .25f;

// Where they come down, so that they don't all hit the same man.
constexpr Vec spread[] = {{-48, 24}, {48, -24}, {0, 0},   {-24, 12}, {24, -12}, {-24, -12}, {-48, 0}, {-72, 12},
                          {0, -24},  {24, -36}, {24, 12}, {0, 24},   {-24, 36}, {48, 0},    {72, -12}};

struct Projectile {
    const Field& field;
    int kind;  // the skill
    bool shakes;
    Vec from, to;
    float height;

    void fly() const;

private:
    Action way() const {
        const auto third = (to - from) * (1 / 3.f);
        if (kind == Ordinary::bolts) return act::moveTo(boltFlight, to);
        return act::bezierTo(flight, from + third + Vec{0, height}, from + third * 2 + Vec{0, height}, to);
    }
    void land(Armature& stone) const;
};

// Keeps a missile pointing where it flies.
void turnAlong(Node& body) {
    body.hide();
    body.run(act::follow(flight, [&body, last = body.position()](float) mutable {
        const auto way = body.position() - std::exchange(last, body.position());
        if (way == Vec{}) return;
        body.setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
        body.show();
    }));
}

void Projectile::land(Armature& stone) const {
    stone.setRotation(0);
    stone.play("hit_stone", Loop::forever);
    the<Musicplay>().playEffect("_stone");
    if (shakes) field.shakeScreen(1 / 3.f);
}

void Projectile::fly() const {
    if (kind == Ordinary::stones) {
        auto& stone = field.effects().add(make<Armature>("catapult_stone"));
        stone.setPosition(from);
        stone.play("loop1_002", Loop::forever);
        stone.run(
            act::sequence(way(), act::call([=, *this, &stone] { land(stone); }), act::delay(.67f), act::removeSelf()));
        return;
    }
    auto& shaft = field.effects().add(make<Image>("plist/arrow.png"));
    shaft.setAnchor({.5, .5});
    shaft.setPosition(from);
    shaft.run(act::sequence(way(), act::removeSelf()));
    turnAlong(shaft);
}

void shoot(const Turn& turn, const std::vector<Soldiers::Shot>& shots, Vec aim, float after) {
    const auto& shooter = *turn.army;
    const int kind = turn.skill->id;
    const Vec hand = kind != Ordinary::stones ? Vec{-20, 50} : shooter.attacks ? Vec{-40, 110} : Vec{50, 120};
    for (size_t i = 0; i < shots.size(); ++i) {
        const Projectile one{.field = turn.field,
                             .kind = kind,
                             .shakes = turn.skill->shake == 1,
                             .from = shooter.home + shots[i].from + hand,
                             .to = aim + spread[i % std::size(spread)] + Vec{0, 20},
                             .height = kind == Ordinary::stones   ? 140.f
                                       : kind == Ordinary::arrows ? 160.f
                                                                  : 120.f};
        turn.field.effects().run(act::sequence(act::delay(after + shots[i].delay), act::call([one] { one.fly(); })));
    }
}
}  // namespace

void showArmArrow(const Turn& turn, Vec aim) {
    shoot(turn, turn.army->figures.shots(), aim, turn.skill->id == Ordinary::arrows ? .2f : 0);
}

void showArrow(const Turn& turn, int slot, float after) {
    shoot(turn, turn.army->figures.shots(wallColumn(slot)), places::getPosition(true, slot), after);
}
