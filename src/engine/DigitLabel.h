#pragma once
#include "Picture.h"
#include "Widget.h"

// Writes a number with the pictures of a strip that holds the ten digits side by side.
class DigitLabel : public Cloned<DigitLabel, Widget> {
public:
    explicit DigitLabel(const std::string& strip = "", const std::string& digits = "");

    const std::string& digits() const { return written; }
    void setDigits(const std::string& digits);
    void setStrip(const std::string& picture);

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    Picture strip;
    std::string written;
};
