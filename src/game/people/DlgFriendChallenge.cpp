#include "DlgFriendChallenge.h"

#include "DlgFriendChallengeDetail.h"
#include "core/TimeUtils.h"
#include "core/UICommon.h"
#include "core/pictures.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/fillInTurn.h"
#include "game/store/Challenges.h"
#include "game/store/news.h"

namespace {
std::vector<int64_t> ids() {
    std::vector<int64_t> all;
    for (const auto& report : the<Challenges>().reports) all.push_back(report.bid);
    return all;
}
}  // namespace

void DlgFriendChallenge::onCreate() {
    on("btn_readAll", [this] { read(ids()); });
    on("btn_delAll", [this] { askToRemoveAll(); });
    hear([this](const FriendsNews&) {
        if (the<Challenges>().hasChallenge)
            ask({"Challenge@getChallengelog"}, [](const Json& reports) { the<Challenges>().lookAt(reports); });
    });
}

void DlgFriendChallenge::onShow() {
    ui.scroll("scv_list").removeChildren();
    draw();
    ui.scroll("scv_list").jumpToTop();
}

void DlgFriendChallenge::draw() {
    const auto& reports = the<Challenges>().reports;
    ui["lb_none"].setVisible(reports.empty());
    fillInTurn(ui.scroll("scv_list"), "DlgFriendChallengeItem.csb", int(reports.size()),
               [this, reports](const Ui& row, int i) { drawRow(row, reports[size_t(i)]); });
}

void DlgFriendChallenge::drawRow(const Ui& row, const ChallengeReport& report) {
    constexpr int challenged = 1192, answered = 1193, won = 1194, lost = 1195;
    const bool attacked = hasChallenged(report);
    row.label("lb_time").setText(TimeUtils::getTimeDate1(report.endTs));
    row.image("img_type").setPicture(iconPicture(attacked ? challenged : answered));
    row.image("img_result").setPicture(iconPicture(hasWon(report) ? won : lost));
    row.label("lb_name1").setText(attacked ? report.defName : report.atkName);
    row.label("lb_troops")
        .setText(std::to_string(attacked ? lostBy(report.anum, report.aleft) : lostBy(report.dnum, report.dleft)));
    UICommon::setUIsleftPos({&row["lb_name2"], &row["lb_troops"]});
    row.image("img_back")
        .setPicture(isUnread(report) ? "resources/panel/border_025.png" : "resources/panel/border_026.png");
    row.on("img_back", [this, report] { open(report); });
    row.on("btn_del", [this, bid = report.bid] { remove({bid}); });
}

// ---- What the player does with them

void DlgFriendChallenge::open(const ChallengeReport& report) {
    the<SceneMain>().showDialog<DlgFriendChallengeDetail>(report);
    if (isUnread(report)) read({report.bid});
}

void DlgFriendChallenge::read(const std::vector<int64_t>& bids) {
    claim({"Challenge@readChallengelog", bids}, [bids](const Json&) { the<Challenges>().read(bids); });
}

void DlgFriendChallenge::remove(const std::vector<int64_t>& bids, Answered then) {
    claim({"Challenge@clearChallengelog", bids},
          {.counted = [bids](const Json&) { the<Challenges>().remove(bids); }, .shown = std::move(then)});
}

void DlgFriendChallenge::askToRemoveAll() {
    const auto removeAll = [this] { remove(ids(), [](const Json&) { showTextTip(TEXT("清空挑戰戰報成功")); }); };
    the<SceneMain>().showQuestion(
        {.title = TEXT("好友挑戰"), .text = TEXT("確定清空好友的所有挑戰戰報嗎？"), .yes = whileShown(removeAll)});
}
