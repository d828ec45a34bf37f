#pragma once
#include "game/scene/Screen.h"

// The latest lines of the chat, in a corner of the main view: a few of them, or some more.
class ChatStrip {
public:
    void create(const Screen& screen);
    void pull();  // large or small

private:
    void add(const Ref<Node>& line);
    void showLatest();
    void showDot(bool shown);
    void setHeight(float height);

    Ui ui;
    bool large = false;
};
