#pragma once

class Screen;

// The player's own armies: where they go, and how long it takes. A tap tells more.
class ArmyList {
public:
    void create(const Screen& column);

private:
    void draw() const;

    const Screen* column = nullptr;
    bool unfolded = true;
};
