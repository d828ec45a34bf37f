#include "DlgEmperorApply.h"

#include "DlgEmperorReport.h"
#include "MyContest.h"
#include "core/Scheduler.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "core/toast.h"
#include "game/countries/DlgEmperorScroll.h"
#include "game/guide/DlgHelp.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "openContest.h"

void DlgEmperorApply::onCreate() {
    on("btn_apply", [this] { askToApply(); });
    on("btn_mass", [this] {
        const auto shown = [](const Json& soldiers) {
            the<SceneMain>().showDialog<DlgEmperorReport>(textForm(soldiers));
        };
        claim({"Emperor@mass"}, {.shown = shown});
    });
    on("btn_help", [] { the<SceneMain>().showDialog<DlgHelp>("EmperorApply"); });
    on("btn_cancel", [this] { onClose(); });
    scheduleNode(
        panel(),
        [this] {
            drawTime();
            followContest(*this);
        },
        1);
}

void DlgEmperorApply::draw() {
    const bool signedUp = the<MyContest>().signedUp;
    ui["pnl_apply"].setVisible(!signedUp);
    ui["pnl_mass"].setVisible(signedUp);
    drawTime();
}

void DlgEmperorApply::drawTime() {
    constexpr int minute = 60;
    const auto left = double(the<MyContest>().contest.applyEts - now());
    const auto time = left < minute ? TimeUtils::formatTime(left) : TimeUtils::timeFormatMin(left);
    for (const auto* label : {"Text_applyTime", "Text_massTime"})
        ui.label(label).setText(left < 0 ? TEXT("已截止") : time);
}

void DlgEmperorApply::askToApply() {
    if (the<RoleState>().uinfo.office < offices::contending) return showTextTip(TEXT("到達郡守才能申請參加皇帝爭奪賽"));
    the<SceneMain>().showDialogAlertYesNo(TEXT("主公，是否確定報名?"), whileShown([this] { apply(); }));
}

void DlgEmperorApply::apply() {
    const auto take = [](const Json& role) {
        the<MyContest>().takeRole(role);
        tell(SignedUp{});
    };
    claim({"Emperor@apply"},
          {.counted = take, .shown = [](const Json&) { the<SceneMain>().showDialog<DlgEmperorScroll>(); }});
}
