#include "DlgWorthyCall.h"

#include "MyContest.h"
#include "core/TimeUtils.h"
#include "core/palette.h"
#include "core/toast.h"

namespace {
constexpr int longest = 100, breath = 10;
}  // namespace

void DlgWorthyCall::onCreate() {
    on("btn_yes", [this] { publish(); });
    on("btn_no", [this] { onClose(); });
}

void DlgWorthyCall::onShow() {
    auto& mine = the<MyContest>();
    const auto* lord = mine.lordOf(mine.role.camp);
    ui.field("tf_int").setText(lord ? lord->paper : "");
}

void DlgWorthyCall::publish() {
    const auto now = the<TimeUtils>().getUnixTimeStamp();
    const auto paper = ui.field("tf_int").text();
    if (now - lastTs < breath) return showTextTip(TEXT("操作頻繁，請稍後{1}秒再進行操作", breath - (now - lastTs)));
    if (utf8len(paper) > longest) return showTextTip(TEXT("您的發言過長,請不要超過{1}字", longest), palette("red"));
    if (paper.empty()) return showTextTip(TEXT("檄文內容不能為空"), palette("red"));
    lastTs = now;
    claim({"Emperor@setPaper", paper}, [paper](const Json&) {
        auto& mine = the<MyContest>();
        if (auto* lord = mine.lordOf(mine.role.camp)) lord->paper = paper;
        showTextTip(TEXT("修改檄文成功"));
    });
}
