#include "game/store/records/itemClass.h"
#include "game/store/records/lords.h"
#include "practice/Belongings.h"
#include "practice/RoomMap.h"
#include "practice/call.h"
#include "practice/rules/tasks.h"
#include "practice/trade.h"

namespace practice {
CALL(Task, getTasks, Player& me) {
    setTasks(me);
    checkTasks(me);
    return me.the<Belongings>().tasks;
}

CALL(Task, fetchMainTask, Player& me, int id) { return rewardMain(me, id); }
CALL(Task, fetchGrowTask, Player& me, int id) { return rewardGrowth(me, id); }
CALL(Task, fetchOfficeTask, Player& me, int id) { return rewardOffice(me, id); }
CALL(Task, fecthDailyTaskBox, Player& me, int box) { return rewardMerit(me, box); }

// Today's merit can be earned once more.
CALL(Task, clearDailyTask, Player& me) {
    pay(me, Item::meritLedger, 1);
    clearMerit(me);
    return {};
}

CALL(Task, speedCompleteOfficeTask, Player& me) {
    auto& room = roomOf(me);
    auto& task = me.the<Belongings>().tasks.officeTask;
    if (!task || task->finish) refuse("沒有進行中的君主任務");
    pay(me, Item::snail, 1);
    task->finish = 1;
    me.push("Task@officeTask", *task);
    room.push("Task@speedOfficeTask", {{"uname", me.role().uname}});
    return {};
}
}  // namespace practice
