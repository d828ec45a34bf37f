#pragma once

class Screen;

// In the camp modes every member has soldiers of his own in the camp's cities. The player picks whose the map shows.
class CampMembers {
public:
    explicit CampMembers(const Screen& column) : column(column) {}

    void create();

private:
    void open(bool list) const;
    void choose(int position) const;
    void draw() const;

    const Screen& column;
};

// The member whose soldiers the cities show, at first the player.
struct ShownMember {
    int position = 0;  // in the camp; 0 is everybody
    void reset();
};
struct ShownMemberChanged {};
