#pragma once
#include "game/scene/View.h"

// Where a new player picks a force and a name. A random name is proposed.
class ViewSelectInfluence : public View {
public:
    ViewSelectInfluence() : View("ViewSelectInfluence.csb") {}
    void onCreate() override;
    void onShow();

private:
    void choose(int number);
    void showLand();
    void proposeName();
    void drawFlag();

    void create();
    void onCreated(const Json& reply);
    void findRoom();
    void enter();
    void askOnTheWay(const Json& call, std::function<void(const Json& reply)> next);

    int force = 1;
    bool unsure = false;                          // whether the role exists: the player has waited on for an answer
    std::vector<std::vector<std::string>> names;  // first, middle and last parts
};
