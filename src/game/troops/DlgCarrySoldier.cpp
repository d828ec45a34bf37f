#include "DlgCarrySoldier.h"

#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/scene/wishes.h"
#include "game/store/UserData.h"
#include "game/store/formulas/marching.h"
#include "game/store/news.h"
#include "provisions.h"

void DlgCarrySoldier::onCreate() {
    if (!build("DlgCarrySoldier.csb")) return;
    soldiers.create(*this, [this] { drawCosts(); });
    on("btn_yescarry", [this] { send(); });
    on("btn_cancel", [this] { onClose(); });
    hear([this](const CityChanged& city) {
        if (city.cid == cid || city.cid == tarcid) refresh();
    });
}

void DlgCarrySoldier::onShow(int from, int to, int away) {
    cid = from;
    tarcid = to;
    steps = away;
    const auto& user = the<UserData>();
    ui.label("lb_from").setText(user.getCfgCityInfoByCid(cid)->name);
    ui.label("lb_dcity").setText(user.getCfgCityInfoByCid(tarcid)->name);
    ui.label("lb_time").setText(TimeUtils::formatTime(marching::seconds(steps, true)));
    soldiers.show(0, 0);
    refresh();
}

void DlgCarrySoldier::refresh() {
    const auto& user = the<UserData>();
    const auto &from = *user.citysInfo.find(cid), &to = *user.citysInfo.find(tarcid);
    if (!user.isMyCityTeam(from.camp) || !user.isMyCityTeam(to.camp)) return onClose();  // one has fallen
    soldiers.show(soldiers, from.reserve);
    ui.label("lb_reserve").setText(TEXT("預備役") + " " + std::to_string(from.reserve));
    drawCosts();
}

void DlgCarrySoldier::drawCosts() { ui.label("lb_food").setText(std::to_string(food())); }

void DlgCarrySoldier::send() {
    if (!soldiers) return showTextTip(TEXT("請選擇要運輸兵力數量"));
    provide(food(), whileShown([this] { depart(); }));
}

void DlgCarrySoldier::depart() {
    claim({"Map@transport", cid, tarcid, int(soldiers)},
          [eaten = food(), close = whileShown([this] { onClose(); })](const Json&) {
              the<Musicplay>().playEffect("carrySoldier");
              close();
              tell(TargetChosen{});
              tellFoodEaten(eaten);
          });
}
