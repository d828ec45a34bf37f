#pragma once

class Screen;

// In the camp modes every member has soldiers of his own in the camp's cities. The player picks whose the map shows.
class CampMembers {
public:
    void create(const Screen& column);

private:
    void open(bool list) const;
    void choose(int position) const;
    void draw() const;

    const Screen* column = nullptr;
};

struct MemberShown {};  // another one than before
