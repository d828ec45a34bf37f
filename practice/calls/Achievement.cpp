#include "practice/Player.h"
#include "practice/call.h"

namespace practice {
namespace {
// The part of the story that a player is at.
struct StoryTask {
    int taskid = 1;
    int finish = 0, fetch = 0;
    RECORD(taskid, finish, fetch)
};
}  // namespace

CALL(Achievement, getNewStory, Player& me) { return me.the<StoryTask>(); }

CALL(Achievement, setChapter, Player& me, int chapter) {
    me.role().chapter = std::max(me.role().chapter, chapter);
    return Json::array();
}
}  // namespace practice
