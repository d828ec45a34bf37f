#include "game/AreaMap.h"
#include "game/MainView.h"
#include "push.h"

PUSH(Achievement, completeStory, const Json&) { areaMap().refreshTask(); }

static const PushHandler completed({"Achievement@completeAchievement"}, &MainView::setAchievementTip);
static const PushHandler elsewhere({"Achievement@nextStory"});
