#pragma once

class Screen;

// The player's own armies: where they go, and how long it takes. A tap tells more.
class ArmyList {
public:
    explicit ArmyList(const Screen& column) : column(column) {}

    void create();

private:
    void draw() const;

    const Screen& column;
    bool unfolded = true;
};
