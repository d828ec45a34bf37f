#include "Placement.h"

#include <stdexcept>
#include <string>

#include "fromChars.h"

Measure Measure::parse(std::string_view text) {
    Measure measure;
    for (auto rest = text; !rest.empty();) {
        if (rest.front() == '+' || rest.front() == ' ') {
            rest.remove_prefix(1);
            continue;
        }
        float number = 0;
        const auto [end, wrong] = fromChars(rest.data(), rest.data() + rest.size(), number);
        if (wrong != std::errc()) throw std::runtime_error("no length: " + std::string(text));
        rest.remove_prefix(size_t(end - rest.data()));
        if (rest.starts_with('%')) {
            measure.share += number / 100;
            rest.remove_prefix(1);
        } else {
            measure.units += number;
        }
    }
    return measure;
}
