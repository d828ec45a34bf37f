#include "AffairsPage.h"

#include "DlgCountryManage.h"
#include "core/TimeUtils.h"
#include "core/now.h"
#include "game/scene/latest.h"
#include "game/scene/rewards.h"
#include "game/store/Countries.h"
#include "game/store/formulas/countries.h"
#include "game/store/records/itemClass.h"

void AffairsPage::create() {
    const auto& ui = dialog.ui;
    ui["img_award2"].hide();
    ui["img_award3"].hide();
    Ui(ui["img_award1"]).label("Text_num").setText(std::to_string(countries::soulsOfTask));
    ui.field("tf_notice").setLength(countries::longestNotice);
    dialog.on("btn_award", [this] { claimReward(); });
    dialog.on("btn_edit", [this] {
        dialog.ui.field("tf_notice").setText(the<Countries>().affairs.notice);
        dialog.ui["pnl_edit"].show();
    });
    dialog.on("btn_editYes", [this] { decree(); });
    for (const auto* button : {"btn_editNo", "btn_editClose"})
        dialog.on(button, [this] { dialog.ui["pnl_edit"].hide(); });
}

void AffairsPage::load(int64_t first) {
    member = first;
    dialog.ui["pnl_edit"].hide();
}

void AffairsPage::ask() const {
    dialog.ask({"Country@getCountryTask", member}, [](const Json& reply) {
        if (reply.is_object()) the<Countries>().affairs = from<CountryAffairs>(reply);
    });
}

void AffairsPage::draw() const {
    constexpr int64_t hour = 3600, day = 24;
    const auto& ui = dialog.ui;
    const auto& affairs = the<Countries>().affairs;
    const auto task = affairs.tasks.empty() ? CountryTask() : affairs.tasks.front();
    const auto hours = the<TimeUtils>().secondsUntil(affairs.endTs) / hour;
    ui.label("Text_time").setText(TEXT("{1}天{2}時", hours / day, hours % day));
    ui.label("Text_progress").setText("(" + std::to_string(task.times) + "/1)");
    ui["btn_award"].setVisible(!task.complete || !task.receiveTs);
    ui.button("btn_award").setEnabled(task.complete);
    ui["img_claimed"].setVisible(task.complete && task.receiveTs);
    ui.label("Text_notice").setText(affairs.notice.empty() ? TEXT("君上尚未頒下詔令") : affairs.notice);
    ui["btn_edit"].setVisible(the<Countries>().mine.member.position == CountryMember::ruler);
}

void AffairsPage::claimReward() const {
    const auto counted = [](const Json&) {
        addItem(Item::soul, countries::soulsOfTask);
        for (auto& task : the<Countries>().affairs.tasks) task.receiveTs = now();
    };
    dialog.claim({"Country@getTaskAward", 1}, {.counted = counted, .shown = [this](const Json&) { ask(); }});
}

void AffairsPage::decree() const {
    const auto typed = dialog.ui.field("tf_notice").text();
    const auto counted = [typed](const Json&) { the<Countries>().affairs.notice = typed; };
    dialog.claim({"Country@setCountryNotice", typed}, {.counted = latest<CountryAffairs>(counted),
                                                       .shown = [this](const Json&) { dialog.ui["pnl_edit"].hide(); }});
}
