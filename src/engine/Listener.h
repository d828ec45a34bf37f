#pragma once
#include <utility>

#include "guard.h"

// A callback that catches its errors. A copied widget has no listeners, as they would act on the original.
template <class... Args>
class Listener {
public:
    using Function = std::function<void(Args...)>;

    Listener() = default;
    Listener(const Listener&) {}
    Listener& operator=(const Listener&) = delete;
    Listener& operator=(Function next) {
        function = std::move(next);
        return *this;
    }

    explicit operator bool() const { return bool(function); }

    // The function may replace itself while it runs.
    void operator()(Args... args) const {
        if (const auto running = function) guarded([&] { running(args...); });
    }

private:
    Function function;
};
