#pragma once
#include "core/Json.h"

// The JSON patch (RFC 6902) that makes one value the other; an empty list if they are equal.
Json changes(const Json& before, const Json& after);
