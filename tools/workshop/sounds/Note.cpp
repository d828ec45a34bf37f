#include "Note.h"

#include <algorithm>
#include <cmath>

double pitchAt(const Note& note, double time, double glide) {
    auto next =
        std::find_if(note.pitches.begin(), note.pitches.end(), [&](const auto& pitch) { return pitch.from > time; });
    const auto& now = *std::prev(next);
    if (next == note.pitches.end()) return now.hz;
    const double before = std::min(glide, next->from - now.from);
    const double way = std::max(0.0, 1 - (next->from - time) / before);
    return now.hz * std::pow(next->hz / now.hz, way);
}
