#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/Widget.h"

// Plays as a person does: touches what can be seen and reached, types, and waits. Time passes only here.
// What a person couldn't do fails the test and tells what was in the way.
//
// A widget is meant by its name or by the words on it: "btn_set", "確定". Where that repeats, the foremost one that
// can be seen counts, in a list the first; "pnl_music/btn_down2" tells what it lies on.
class Robot {
public:
    Robot();  // on the open stage

    Robot& tap(const std::string& widget);
    Robot& tapAt(Vec point);
    Robot& hold(const std::string& widget, float seconds);
    Robot& drag(const std::string& widget, Vec by, float seconds = .2f);
    Robot& drag(Vec from, Vec to, float seconds = .2f);
    Robot& carry(Vec card, Vec to);                     // it is lifted after a moment
    Robot& pinch(Vec middle, float apart, float then);  // two fingers, from one distance to another
    Robot& type(const std::string& text);               // into the field that was tapped
    Robot& erase(int characters = 1);
    Robot& key(const std::string& name);  // such as "Escape"

    // For everything between a tap and a drag.
    Vec aim(const std::string& widget) const;  // where a finger touches it
    Robot& press(Vec point, int finger = 0);
    Robot& move(Vec point, int finger = 0);
    Robot& release(int finger = 0);

    Robot& wait(float seconds);
    Robot& frame() { return wait(1 / 30.f); }
    // Until it can be seen, or until the condition holds; longer than `atMost` seconds fails the test.
    Robot& waitFor(const std::string& widget, float atMost = 10);
    Robot& waitUntil(const std::function<bool()>& holds, const std::string& what, float atMost = 10);

    bool sees(const std::string& widget) const;
    bool reaches(const std::string& widget) const;      // nothing lies over it
    std::string read(const std::string& widget) const;  // the words on it
    Widget& widget(const std::string& widget) const;
    Robot& capture(const std::string& pngFile);

private:
    [[noreturn]] void fail(const std::string& why) const;
    Robot& did(const std::string& what);

    std::vector<std::string> diary;
    std::vector<Vec> fingers;
};
