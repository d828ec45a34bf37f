#include "guard.h"

#include <cstdio>
#include <exception>
#include <utility>

#include "trace.h"

namespace {
ErrorHandler handler;
int depth = 0;  // callbacks may guard others
int64_t turns = 0;

// While one error is handled, others are only logged: the handler may be what fails.
void report(const std::string& message) {
    const auto trace = traceOfLastThrow();
    const auto handle = std::exchange(handler, nullptr);
    if (!handle) return logLine(message + "\n" + trace);
    try {
        handle(message, trace);
    } catch (const std::exception& error) {
        logLine(message + "\n" + trace + "can't be reported: " + error.what());
    }
    handler = handle;
}
}  // namespace

void onError(ErrorHandler next) { handler = std::move(next); }

int64_t turn() { return turns; }

bool guarded(const std::function<void()>& callback) {
    if (!depth++) ++turns;
    bool well = false;
    try {
        callback();
        well = true;
    } catch (const std::exception& error) {
        report(error.what());
    } catch (...) {
        report("an error without a message");
    }
    --depth;
    return well;
}

void logLine(const std::string& text) { std::fprintf(stderr, "%s\n", text.c_str()); }
