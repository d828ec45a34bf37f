#include "game/store/records/itemClass.h"
#include "practice/Belongings.h"
#include "practice/call.h"

namespace practice {
CALL(Task, getTasks, Player& me) { return me.the<Belongings>().tasks; }

// Today's merit can be earned once more.
CALL(Task, clearDailyTask, Player& me) {
    constexpr int ledger = 603;
    pay(me, ledger, 1);
    auto& own = me.the<Belongings>();
    for (auto& task : own.tasks.dailyTask.dailyTask) task.finish = task.fetch = 0;
    own.tasks.dailyTask.dailyMedal.clear();
    own.items.update({{"itemid", Item::merit}, {"amount", 0}});
    return {};
}

CALL(Task, speedCompleteOfficeTask, Player& me) {
    constexpr int snail = 605;
    auto& task = me.the<Belongings>().tasks.officeTask;
    if (!task || task->finish) refuse("沒有進行中的君主任務");
    pay(me, snail, 1);
    task->finish = 1;
    me.push("Task@officeTask", *task);
    return {};
}
}  // namespace practice
