#include "AffairsPage.h"

#include "DlgCountryManage.h"
#include "core/TimeUtils.h"
#include "game/scene/rewards.h"
#include "game/store/Countries.h"
#include "game/store/formulas/countries.h"

void AffairsPage::create() {
    const auto& ui = dialog.ui;
    ui["img_award2"].hide();
    ui["img_award3"].hide();
    Ui(ui["img_award1"]).label("Text_num").setText(std::to_string(countries::soulsOfTask));
    ui.field("tf_notice").setLength(countries::longestNotice);
    dialog.on("btn_award", [this] { claimReward(); });
    dialog.on("btn_edit", [this] {
        dialog.ui.field("tf_notice").setText(notice);
        dialog.ui["pnl_edit"].show();
    });
    dialog.on("btn_editYes", [this] { decree(); });
    for (const auto* button : {"btn_editNo", "btn_editClose"})
        dialog.on(button, [this] { dialog.ui["pnl_edit"].hide(); });
}

void AffairsPage::load(int64_t first) {
    member = first;
    dialog.ui["btn_edit"].setVisible(the<Countries>().mine.member.position == CountryMember::ruler);
    dialog.ui["pnl_edit"].hide();
    draw({});
    ask();
}

void AffairsPage::ask() {
    dialog.ask({"Country@getCountryTask", member}, [this](const Json& reply) {
        if (reply.is_object()) draw(from<CountryAffairs>(reply));
    });
}

void AffairsPage::draw(const CountryAffairs& affairs) {
    constexpr int64_t hour = 3600, day = 24;
    const auto& ui = dialog.ui;
    const auto task = affairs.tasks.empty() ? CountryTask() : affairs.tasks.front();
    const auto hours = the<TimeUtils>().secondsUntil(affairs.endTs) / hour;
    ui.label("Text_time").setText(TEXT("{1}天{2}時", hours / day, hours % day));
    ui.label("Text_progress").setText("(" + std::to_string(task.times) + "/1)");
    ui["btn_award"].setVisible(!task.complete || !task.receiveTs);
    ui.button("btn_award").setEnabled(task.complete);
    ui["img_claimed"].setVisible(task.complete && task.receiveTs);
    drawNotice(affairs.notice);
}

void AffairsPage::drawNotice(const std::string& words) {
    notice = words;
    dialog.ui.label("Text_notice").setText(words.empty() ? TEXT("君上尚未頒下詔令") : words);
}

void AffairsPage::claimReward() {
    dialog.claim(
        {"Country@getTaskAward", 1}, [](const Json&) { addItem(Item::soul, countries::soulsOfTask); },
        [this](const Json&) {
            dialog.ui["btn_award"].hide();
            dialog.ui["img_claimed"].show();
            ask();
        });
}

void AffairsPage::decree() {
    const auto typed = dialog.ui.field("tf_notice").text();
    dialog.ask({"Country@setCountryNotice", typed}, [this, typed](const Json&) {
        drawNotice(typed);
        dialog.ui["pnl_edit"].hide();
    });
}
