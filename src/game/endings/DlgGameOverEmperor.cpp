#include "DlgGameOverEmperor.h"

#include <algorithm>

#include "core/pictures.h"
#include "game/countries/DlgNationSelect.h"
#include "game/scene/fillList.h"
#include "game/scene/goods.h"
#include "game/scene/wishes.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"
#include "game/store/places.h"
#include "tables/Award.h"
#include "wayOut.h"

namespace {
constexpr int lastWithAward = 30;
}

void DlgGameOverEmperor::onCreate() {
    for (const auto* button : {"btn_back", "btn_getgo"})
        on(button, [this] { leave(whileShown([this] { goHomeAsRuler(); })); });
    on("btn_watch", [this] { watch(); });
}

void DlgGameOverEmperor::onShow(const RoleRecord& player) {
    const auto& end = *myEnd();
    const bool won = end.rank == 1;
    generals = {};
    contest = the<RoleState>().uinfo.rid;  // he is in no room any more once he has left
    for (const auto* widget : {"btn_back", "btn_watch"}) ui[widget].setVisible(!won);
    ui["pnl_win"].setVisible(won);
    ui["pnl_award"].setVisible(!won && end.rank <= lastWithAward);
    won ? showVictory() : showPlace();
    tellStory(player, ui["btn_getgo"]);
}

void DlgGameOverEmperor::showVictory() {
    auto& user = the<RoleState>();
    const bool emperor = user.EmperorInfo.position == 1;
    if (emperor) user.updateUserInfo({{"office", offices::emperor}});  // whatever pushes have said by now
    showVerdict(1130, triumph,
                endingWords("<1>" + (emperor ? TEXT("您的勢力在皇帝爭奪戰中獲勝，您終成為當世皇帝")
                                             : TEXT("您的勢力在皇帝爭奪戰中獲勝，您成為當世諸侯"))));
    ui.image("Image_22").setPicture(iconPicture(emperor ? 1133 : 1137));
    generals.show(ui["pnl_gthree"], emperor ? 3 : 2);

    const auto awards = from<Awards>(myEnd()->award);
    fillList(ui.scroll("list_win"), "DlgGameOverAward.csb", int(awards.size()), [awards](const Ui& row, int i) {
        drawItem(row["img_item"], awards[size_t(i)].itemid);
        row.label("txt_num").setText(TEXT("x{1}", awards[size_t(i)].amount));
    });
}

void DlgGameOverEmperor::showPlace() {
    const auto& end = *myEnd();
    const auto* victor = the<Lords>().Camps.find(end.atker);
    const auto words = victor ? TEXT("<1>您的勢力被  <2>{1}<3>  攻滅，退出了皇帝的爭奪。")
                       : end.state == Ending::timeOver ? TEXT("<1>征戰九十六載，終不敵滄桑歲月，活動結束")
                                                       : "<1>" + TEXT("您為了讓百姓免於戰火，和平投降");
    showVerdict(1131, defeat, endingWords(words, {victor ? victor->uname : ""}));
    showDeeds(endingWords(TEXT("<1>本次皇帝爭奪戰中，您的勢力取得了第<2>{1}名的好成績", end.rank)));

    constexpr float cell = 88;
    constexpr size_t atOnce = 8;
    const auto awards = from<Awards>(end.award);
    auto& list = ui.scroll("list_award");
    list.setSize({cell * float(std::min(awards.size(), atOnce)), list.height()});
    fillList(list, "DlgGameOverItem.csb", int(awards.size()), [awards](const Ui& row, int i) {
        const auto& [itemid, amount] = awards[size_t(i)];
        const auto* item = the<ConfigData>().data.cfg_item.find(itemid);
        drawItem(row["img_item"], itemid, amount);
        row.label("txt_name").setText(item ? item->name : "");
    });
}

// The new emperor chooses his country first. That choice also ends when the line is lost: then there is no answer, and
// the login follows.
void DlgGameOverEmperor::goHomeAsRuler() {
    if (the<RoleState>().uinfo.office != offices::emperor) return goHome();
    const auto go = whileShown([this] { ask({"Role@getInfo"}, [](const Json&) { goHome(); }); });
    ask({"Country@getMyCountry"}, [go](const Json& mine) { DlgNationSelect::settle(mine, go); });
}

void DlgGameOverEmperor::watch() {
    const auto look = whileShown([this] { tell(WatchContest{.from = *this, .rid = contest, .wasIn = true}); });
    leave([this, look] { quitRoom(*this, {"Emperor@quitObserve"}, look); });
}

// The award is given once. A player who was held up after that only leaves.
void DlgGameOverEmperor::leave(Act next) {
    keepStory();
    if (the<RoleState>().EmperorInfo.receiveAward) return quitRoom(*this, {"Map@quitRoom"}, std::move(next));
    quitRoom(*this, {"Emperor@gainAward", placesForServer(generals.chosen())}, [next] {
        the<RoleState>().EmperorInfo.receiveAward = 1;
        next();
    });
}
