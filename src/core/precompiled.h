// What nearly every file above the engine includes, read once for all of them.
#include "Ui.h"
#include "engine/precompiled.h"
#include "records.h"
#include "tell.h"
#include "text.h"
