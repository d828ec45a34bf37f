#pragma once
#include "core/alerts.h"
#include "engine/Label.h"

// Writes what is left until a time of the server's clock, in place of an earlier countdown on the label. It ends with
// the label; `over` runs when the time has come.
void countDown(Label& label, int64_t end, Act over = {});
