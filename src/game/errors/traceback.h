#pragma once
#include <string>

void cclog(const std::string& text);  // in debug builds only

// Every error of the client ends here: it is logged, shown where that helps, and reported by release builds.
void traceback(const std::string& message, const std::string& trace);
