#pragma once
#include <optional>

#include "Picture.h"
#include "Widget.h"

// The parts of a picture that keep their size when it is stretched, in its pixels.
struct Slices {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Slices&) const = default;
};

// Shows a picture at its own size, or at the size it is given.
class Image : public Cloned<Image, Widget> {
public:
    explicit Image(const std::string& picture = "");

    const std::string& picture() const { return shownName; }
    void setPicture(const std::string& name);  // an empty name shows nothing
    void setSize(Size size) override;          // from now on any picture is stretched to it
    void setSlices(Slices slices) { change(kept, slices); }
    void setPart(std::optional<Rect> pixels) { change(part, pixels); }  // cuts it, counted from its top left

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    std::string shownName;
    Picture shown;
    Slices kept;
    std::optional<Rect> part;
    bool stretched = false;
};
