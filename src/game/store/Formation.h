#pragma once
#include <array>
#include <set>
#include <vector>

struct CfgCombo;

// The nine places of a march, three to a row. Two rows fight; whoever stands in the third steps in for those who fall
// in his column, so somebody has to stand there before him.
class Formation {
public:
    static constexpr int places = 9, fighting = 6, columns = 3;
    using Gids = std::array<int, places>;  // 0 is an empty place

    Gids gids{};
    bool hasSubstitutes = false;  // whether the player's office allows a third row

    bool isOpen(int place) const;  // whether somebody can stand there now
    bool stands(int gid) const;
    void put(int place, int gid);
    void lineUp(const std::vector<int>& garrison);  // by their places in the city

    // Two change their places, or one goes to an empty one.
    enum class Move { done, beside, alone };  // alone: nobody would stand before him
    Move move(int from, int to);

    std::vector<const CfgCombo*> combos() const;  // of those who fight side by side
    std::set<int> comboMates() const;             // those who share a combo with somebody there

private:
    bool hasFighter(int column) const;
    void settle();  // a substitute without anybody before him leaves
};
