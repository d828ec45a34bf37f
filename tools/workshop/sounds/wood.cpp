#include "wood.h"

#include <array>

#include "filters.h"

// It has many pitches of its own; the high ones last for a shorter time.
void resound(Wave& wave, double box, double share) {
    std::array<Around, 16> wood;
    Noise grain(5);
    for (size_t k = 0; k < wood.size(); ++k)
        wood[k].tune(box * std::exp2(static_cast<double>(k) * .36 + .12 * grain()),
                     .07 + .012 * static_cast<double>(k));
    for (auto& sample : wave) {
        double answer = 0, sign = 1;
        for (auto& part : wood) answer += (sign = -sign) * part(sample);
        sample = static_cast<float>((1 - share) * sample + 3 * share * answer);
    }
}
