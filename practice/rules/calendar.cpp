#include "activities.h"

namespace practice {
// Days count from a Monday. The client lists them in this order.
const std::vector<Appointment> calendar = {
    {1, "每日登入", "login", once, 0, 3650},
    {2, "開服七日禮", "activity_7days", once, 0, 7, true},
    {13, "新手任務", "activity_rookie", once, 0, 14},
    {4, "午晚好禮", "activity_gold", 7, 0, 7},
    {3, "在線有禮", "activity_online", 7, 0, 7},
    {23, "活躍有禮", "activity_active", 7, 0, 7},
    {21, "轉盤奪寶", "", 7, 2, 4, true},
    {20, "備戰任務", "", 7, 0, 5, true},
    {26, "影片好禮", "activity_tv", 14, 0, 5, true},
    {18, "官職積分", "", 7, 0, 6},
    {29, "新手排行", "", once, 0, 15, false, 0, true},
    {5, "排行公告", "activity_rank", 28, 21, 7},
    {12, "新年快樂", "", yearly, 126, 9},
    {27, "週末活動", "", 7, 4, 3, true},
    {14, "成長基金", "activity_fund", once, 0, 365, true},

    {6, "首儲好禮", "", once, 0, 3650},
    {7, "累計儲值有禮", "", 14, 0, 7},
    {17, "限時累儲", "", 14, 9, 3, true},
    {22, "連續儲值", "activity_continuepay", 14, 7, 5, false, 3, true},
    {24, "全服同慶", "activity_anniversary", 28, 14, 7, true, 0, true},
    {25, "限時儲值豪禮", "activity_limitbigpay", 28, 4, 3, true},
    {30, "每日儲值", "activity_daycharge", 14, 0, 10, false, 0, true},
    {31, "單筆二選一", "activity_onecharge_new", 14, 10, 4, true},
};
}  // namespace practice
