#include "guard.h"

#include <cstdio>
#include <exception>

#include "trace.h"

namespace {
ErrorHandler handler;
int depth = 0;  // callbacks may guard others
int64_t turns = 0;

void report(const std::string& message) {
    const auto trace = traceOfLastThrow();
    try {
        if (handler) return handler(message, trace);
    } catch (const std::exception& error) {  // an error handler can fail, too
        logLine(error.what());
    }
    logLine(message + "\n" + trace);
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
