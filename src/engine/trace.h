#pragma once
#include <string>

// The functions that were running when the latest exception was thrown, innermost first, a line each.
std::string traceOfLastThrow();
