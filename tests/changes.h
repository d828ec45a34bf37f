#pragma once
#include "core/Json.h"

// What has to be done to the one to make it the other, as RFC 6902 writes it; an empty list if they are equal.
Json changes(const Json& before, const Json& after);
