#include "practice/Belongings.h"
#include "practice/call.h"

namespace practice {
CALL(Task, getTasks, Player& me) { return me.the<Belongings>().tasks; }
}  // namespace practice
