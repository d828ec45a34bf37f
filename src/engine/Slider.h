#pragma once
#include "Button.h"

// A knob on a bar that a finger moves.
class Slider : public Cloned<Slider, Image> {
public:
    explicit Slider(const std::string& bar = "", const std::string& knob = "");

    float percent() const { return value; }
    void setPercent(float percent);  // doesn't call the listener
    void onChange(std::function<void(float percent)> listener) { changedBy = std::move(listener); }

    void touch(Touch phase, Finger& finger) override;

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    float value = 0;
    Image knob;
    Listener<float> changedBy;
};
