#pragma once
#include <utility>

#include "guard.h"

// A callback. Errors don't leave it. The copy of a widget has no listeners: they would answer for the original.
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

    // It may set another one in its place while it runs.
    void operator()(Args... args) const {
        if (const auto running = function) guarded([&] { running(args...); });
    }

private:
    Function function;
};
