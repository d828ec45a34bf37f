#pragma once
#include "Image.h"

// Ticked and unticked by clicks.
class CheckBox : public Cloned<CheckBox, Image> {
public:
    explicit CheckBox(const std::string& box = "", const std::string& tick = "");

    bool ticked() const { return on; }
    void setTicked(bool ticked) { change(on, ticked); }  // doesn't call the listener
    void onChange(std::function<void(bool ticked)> listener) { changedBy = std::move(listener); }

protected:
    void activate() override;
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    bool on = false;
    Image tick;
    Listener<bool> changedBy;
};
