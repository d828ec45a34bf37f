#pragma once
#include "core/Ui.h"
#include "core/alerts.h"
#include "tables/stories.h"

// Some steps bring something: it shows in the middle of the screen and flies to the button behind which it is kept.
bool bringsGifts(const CfgGuide& step);
void showGifts(const CfgGuide& step, Node& stage, Act landed);
