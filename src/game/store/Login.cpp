#include "Login.h"

#include "OfPlayer.h"

static const OfPlayer<Login> ofPlayer;
