#pragma once
#include <memory>
#include <utility>

// For a call that may be repeated although its answer is only late: of all answers and refusals that share `answered`,
// the first one counts.
auto ifFirst(const std::shared_ptr<bool>& answered, auto act) {
    return [answered, act = std::move(act)](const auto&... values) {
        if (!std::exchange(*answered, true)) act(values...);
    };
}
