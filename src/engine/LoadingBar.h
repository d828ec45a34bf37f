#pragma once
#include "Image.h"

// A picture that is shown from the left up to its percentage.
class LoadingBar : public Cloned<LoadingBar, Image> {
public:
    using Cloned::Cloned;

    float percent() const { return filled; }
    void setPercent(float percent);  // 0 to 100, fractions too

protected:
    void draw(Canvas& canvas, const Transform& own, Color color) const override;

private:
    float filled = 100;
};
