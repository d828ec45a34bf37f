#include "game/connection/push.h"
#include "game/store/news.h"

PUSH(Achievement, completeStory, const Json&) { tell(TasksChanged{}); }
PUSH(Achievement, completeAchievement, const Json&) { tell(AchievementCompleted{}); }

static const PushHandler elsewhere({"Achievement@nextStory"});
