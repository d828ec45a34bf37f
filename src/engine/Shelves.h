#pragma once
#include <map>
#include <optional>

// Hands out places on a square sheet, in rows of like heights, and takes them back.
class Shelves {
public:
    explicit Shelves(int side) : side(side), down(side) {}

    struct Place {
        int x, y, width;
    };
    std::optional<Place> take(int width, int height);
    void giveBack(const Place& place);
    bool empty() const { return rows.empty(); }

private:
    // What is free along a line.
    class Gaps {
    public:
        explicit Gaps(int length) : free{{0, length}} {}
        std::optional<int> take(int length);
        void giveBack(int from, int length);
        bool whole(int length) const { return free.size() == 1 && free.begin()->second == length; }

    private:
        std::map<int, int> free;  // their lengths, by where they begin
    };
    struct Row {
        int height;
        Gaps across;
    };

    std::optional<Place> takeInRow(int width, int height);

    int side;
    Gaps down;
    std::map<int, Row> rows;  // by their tops
};
