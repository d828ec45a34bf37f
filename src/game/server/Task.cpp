#include "core/text.h"
#include "game/AreaMap.h"
#include "game/ChatHistory.h"
#include "game/MainView.h"
#include "game/SceneMain.h"
#include "game/UserData.h"
#include "game/network/GameSocket.h"
#include "push.h"

namespace {
void replace(std::vector<TaskRecord>& tasks, const TaskRecord& changed) {
    for (auto& task : tasks)
        if (task.taskid == changed.taskid) task = changed;
    areaMap().refreshTask();
}
}  // namespace

PUSH(Task, mainTask, const TaskRecord& task) { replace(the<UserData>().taskInfo.mainTask, task); }
PUSH(Task, growTask, const TaskRecord& task) { replace(the<UserData>().taskInfo.growTask, task); }

PUSH(Task, officeTask, const OfficeTask& task) {
    the<UserData>().taskInfo.officeTask = task;
    areaMap().refreshTask();
}

PUSH(Task, resetDailyTask, const Json&) {
    the<SceneMain>().getRequireFile().NeedrefreshTacticsAwardTip(true);
    the<GameSocket>().send({"Task@getTasks"}, [](const Json& reply) {
        the<UserData>().initTasks(reply);
        areaMap().refreshTask();
    });
}

PUSH(Task, speedOfficeTask, const RoomRole& helped) {
    the<ChatHistory>().add(ChatHistory::room,
                           SystemChatLine{TEXT("<1>{1}<2>在河邊撿來的田螺姑娘幫其完成了君主任務。", helped.uname),
                                          {{138, 255, 0}, {210, 175, 130}}});
}
