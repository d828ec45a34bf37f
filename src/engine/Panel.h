#pragma once
#include "Widget.h"

// An area that holds others, with or without a background.
class Panel : public Cloned<Panel, Widget> {
public:
    Panel() = default;
    explicit Panel(Size size, Color background = {0, 0, 0, 0}) : background(background) { setSize(size); }

    void setBackground(Color color) { change(background, color); }
    void setClips(bool clips) { change(cuts, clips); }
    bool clips() const override { return cuts; }

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;
    void drawChildren(Canvas& canvas, const Transform& own, Color color) const override;

private:
    Color background{0, 0, 0, 0};
    bool cuts = false;
};
