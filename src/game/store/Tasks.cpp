#include "Tasks.h"

#include "OfPlayer.h"

static const OfPlayer<Tasks> ofPlayer;
