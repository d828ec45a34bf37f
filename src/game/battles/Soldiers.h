#pragma once
#include <span>

#include "engine/Armature.h"
#include "game/store/records/battleLog.h"

// The figures of a unit in their formation. They do all things together, though not quite at once.
class Soldiers : public Node {
public:
    Soldiers(const BattleUnitRecord& unit, bool attacks);

    void stand();
    void march(bool home);
    void attack(int column = 0);  // of the wall's three columns only one
    void skill();
    void hit();  // they stagger back and take their places again
    void turnRed();
    void die();

    // Leaves only this share of them. The fallen lie on the ground, if it can be seen.
    void thinOut(double share, Node* ground);

    // Where the arrows of the last attack leave, and when.
    struct Shot {
        Vec from;
        float delay;
    };
    std::vector<Shot> shots(int column = 0) const;

protected:
    void advance(float elapsed) override;
    bool moves() const override { return true; }

private:
    void stand(Armature& figure) const;
    void play(Armature& figure, const std::string& movement, float delay = 0);  // on their own side
    void playAll(const std::string& movement, bool scattered);
    void scatter(int column = 0);

    struct Figure {
        Ref<Armature> armature;
        Vec place;
        float delay = 0;
    };
    std::vector<Figure> figures;
    size_t left = 0;  // the first so many of them
    std::span<Figure> standing() { return std::span(figures).first(left); }

    const std::string& model;
    std::string side;  // seen from behind or from the front
    int number;        // of the unit
    float time = 0;
    ActionHandle flash = 0;
};
