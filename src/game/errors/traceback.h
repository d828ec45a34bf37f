#pragma once
#include <string>

// Every error of the client ends here: it is logged, shown where that helps, and reported by release builds.
void traceback(const std::string& message, const std::string& trace);
