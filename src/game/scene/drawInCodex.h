#pragma once
#include "core/Ui.h"

// A general as the codex lists him, on the row "DlgListGeneralItem.csb": since when the player has him, or what he is
// worth at first.
void drawInCodex(const Ui& card, int gid);
