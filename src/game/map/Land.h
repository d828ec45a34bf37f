#pragma once
#include "engine/Image.h"

// The ground below the cities. Its sheets are the largest pictures of all: only those near the view are kept.
class Land {
public:
    void create(Node& on, const std::string& layout);
    static void expect(const std::string& layout, const Rect& seen);  // reads what will be seen first
    Size size() const { return land->size(); }
    float inTheNorth() const;  // how far the land goes on above the map

    void follow(const Rect& seen);  // reads ahead where the view may go next
    void keepOnly(const Rect& seen);

private:
    void keep(const Rect& wanted, const Rect& known);

    struct Sheet {
        Image& image;
        std::string picture;
    };
    Node* land = nullptr;
    std::vector<Sheet> sheets;
};
