#include "guard.h"

#include <cstdio>
#include <exception>

#include "trace.h"

namespace {
ErrorHandler handler;

void report(const std::string& message) {
    const auto trace = traceOfLastThrow();
    if (handler)
        handler(message, trace);
    else
        logLine(message + "\n" + trace);
}
}  // namespace

void onError(ErrorHandler next) { handler = std::move(next); }

void guarded(const std::function<void()>& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        report(error.what());
    } catch (...) {
        report("an error without a message");
    }
}

void logLine(const std::string& text) { std::fprintf(stderr, "%s\n", text.c_str()); }
