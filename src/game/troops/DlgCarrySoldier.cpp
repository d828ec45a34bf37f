#include "DlgCarrySoldier.h"

#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/scene/wishes.h"
#include "game/store/RoomState.h"
#include "game/store/ToldReserves.h"
#include "game/store/formulas/marching.h"
#include "game/store/names.h"
#include "game/store/news.h"
#include "garrison.h"
#include "provisions.h"

void DlgCarrySoldier::onCreate() {
    if (!build("DlgCarrySoldier.csb")) return;
    soldiers.create(*this, [this] { drawCosts(); });
    on("btn_yescarry", [this] { send(); });
    on("btn_cancel", [this] { onClose(); });
    hear([this](const CityChanged& city) {
        if (city.cid == cid || city.cid == tarcid) refresh();
    });
    hear([this](const PlayerChanged&) { drawCosts(); });
}

void DlgCarrySoldier::onShow(int from, int to, int away) {
    cid = from;
    tarcid = to;
    steps = away;
    ui.label("lb_from").setText(cityName(cid));
    ui.label("lb_dcity").setText(cityName(tarcid));
    ui.label("lb_time").setText(TimeUtils::formatTime(seconds()));
    soldiers.show(0, 0);
    refresh();
}

void DlgCarrySoldier::refresh() {
    if (!isHeld(cid) || !isHeld(tarcid)) return onClose();
    const int reserve = the<RoomState>().citysInfo.find(cid)->reserve;
    soldiers.show(soldiers, reserve);
    ui.label("lb_reserve").setText(TEXT("預備役") + " " + std::to_string(reserve));
    drawCosts();
}

int DlgCarrySoldier::seconds() const { return marching::seconds(steps, true); }
int64_t DlgCarrySoldier::food() const { return marching::food(soldiers, seconds()); }

void DlgCarrySoldier::drawCosts() { drawFood(ui.label("lb_food"), food()); }

void DlgCarrySoldier::send() {
    if (!soldiers) return showTextTip(TEXT("請選擇要運輸兵力數量"));
    provide(food(), cid, whileShown([this] { depart(); }));
}

void DlgCarrySoldier::depart() {
    claim(
        {"Map@transport", cid, tarcid, int(soldiers)},
        [eaten = food(), from = cid, gone = int(soldiers)](const Json&) {
            the<Musicplay>().playEffect("carrySoldier");
            auto& user = the<RoomState>();
            const auto& city = *user.citysInfo.find(from);
            const auto left = city.reserve + the<ToldReserves>().rest(city, -gone);
            user.updateCityInfo({{"cid", from}, {"reserve", std::max<int64_t>(0, left)}});
            tell(TargetChosen{});
            tellFoodEaten(eaten);
        },
        [this](const Json&) { onClose(); });
}
