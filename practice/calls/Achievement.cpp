#include "practice/Player.h"
#include "practice/call.h"

namespace practice {
CALL(Achievement, setChapter, Player& me, int chapter) {
    me.role().chapter = std::max(me.role().chapter, chapter);
    return Json::array();
}
}  // namespace practice
