#pragma once
#include <string>

class Armature;
class MainView;

// The lady who advises the player. Her words stand in a bubble that is as large as they need.
class Advisor {
public:
    explicit Advisor(MainView& screen) : screen(screen) {}

    void create(const std::string& figure);
    void say(const std::string& words, const std::string& mood = "");

private:
    MainView& screen;
    Armature* lady = nullptr;
    std::string rests = "Animation1";  // how she stands there once she has spoken
};
