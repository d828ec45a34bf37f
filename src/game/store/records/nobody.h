#pragma once
#include <cstdint>

// The uid and the camp of those who defend what no lord holds.
constexpr int64_t nobody = -1;
