// What nearly every file above the tables includes, read once for all of them.
#include "Tables.h"
#include "core/alerts.h"
#include "core/precompiled.h"
