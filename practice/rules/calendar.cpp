#include "activities.h"

namespace practice {
// Days count from a Monday. The client lists them in this order.
const std::vector<Appointment> calendar = {
    {ActivityId::calendar, "每日登入", "login", once, 0, 3650},
    {ActivityId::firstWeek, "開服七日禮", "activity_7days", once, 0, 7, true},
    {ActivityId::rookieTasks, "新手任務", "activity_rookie", once, 0, 14},
    {ActivityId::twiceADay, "午晚好禮", "activity_gold", 7, 0, 7},
    {ActivityId::timeOnline, "上線有禮", "activity_online", 7, 0, 7},
    {ActivityId::activeness, "活躍有禮", "activity_active", 7, 0, 7},
    {ActivityId::wheel, "轉盤奪寶", "", 7, 2, 4, true},
    {ActivityId::preparation, "備戰任務", "", 7, 0, 5, true},
    {ActivityId::film, "影片好禮", "activity_tv", 14, 0, 5, true},
    {ActivityId::officePoints, "官職積分", "", 7, 0, 6},
    {ActivityId::rookieRanking, "新手排行", "", once, 0, 15, false, 0, true},
    {ActivityId::rankingPrizes, "排行公告", "activity_rank", 28, 21, 7},
    {ActivityId::newYear, "新年快樂", "", yearly, 126, 9},
    {ActivityId::weekend, "週末活動", "", 7, 4, 3, true},
    {ActivityId::growthFund, "成長基金", "activity_fund", once, 0, 365, true},

    {ActivityId::firstTopUp, "首儲好禮", "", once, 0, 3650},
    {ActivityId::topUp, "累計儲值有禮", "", 14, 0, 7},
    {ActivityId::limitedTopUp, "限時累儲", "", 14, 9, 3, true},
    {ActivityId::topUpInARow, "連續儲值", "activity_continuepay", 14, 7, 5, false, 3, true},
    {ActivityId::spentByAll, "全服同慶", "activity_anniversary", 28, 14, 7, true, 0, true},
    {ActivityId::bigTopUp, "限時儲值豪禮", "activity_limitbigpay", 28, 4, 3, true},
    {ActivityId::dailyTopUp, "每日儲值", "activity_daycharge", 14, 0, 10, false, 0, true},
    {ActivityId::oneOfTwo, "單筆二選一", "activity_onecharge_new", 14, 10, 4, true},
};
}  // namespace practice
