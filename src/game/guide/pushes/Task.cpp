#include "core/palette.h"
#include "core/text.h"
#include "game/connection/push.h"
#include "game/store/ChatHistory.h"
#include "game/store/Tasks.h"
#include "game/store/answers.h"
#include "game/store/news.h"
#include "game/store/records/rooms.h"

PUSH(Task, mainTask, const TaskRecord& task) { the<Tasks>().update(the<Tasks>().taskInfo.mainTask, task); }
PUSH(Task, growTask, const TaskRecord& task) { the<Tasks>().update(the<Tasks>().taskInfo.growTask, task); }
PUSH(Task, officeTask, const OfficeTask& task) { the<Tasks>().updateOffice(task); }

PUSH(Task, resetDailyTask, const Json&) {
    tell(NewDay{});
    askForTasksAnew();
}

PUSH(Task, speedOfficeTask, const RoomRole& helped) {
    the<ChatHistory>().add(ChatChannel::room,
                           SystemChatLine{.text = TEXT("<1>{1}<2>在河邊撿來的田螺姑娘幫其完成了君主任務。"),
                                          .colors = {palette("green"), palette("tan")},
                                          .names = {helped.uname}});
}
