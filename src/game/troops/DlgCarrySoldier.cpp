#include "DlgCarrySoldier.h"

#include "core/Musicplay.h"
#include "core/TimeUtils.h"
#include "core/toast.h"
#include "game/scene/wishes.h"
#include "game/store/Cities.h"
#include "game/store/ToldReserves.h"
#include "game/store/marches.h"
#include "game/store/words/names.h"
#include "provisions.h"

void DlgCarrySoldier::onCreate() {
    soldiers.create(*this, [this] { drawCosts(); });
    on("btn_yescarry", [this] { send(); });
    on("btn_cancel", [this] { onClose(); });
}

void DlgCarrySoldier::onShow(int from, int to) {
    cid = from;
    tarcid = to;
    ui.label("lb_from").setText(cityName(cid));
    ui.label("lb_dcity").setText(cityName(tarcid));
    soldiers.set(0);
}

void DlgCarrySoldier::draw() {
    if (!seconds()) return onClose();
    const int reserve = garrisonIn(cid).reserve.whole();
    soldiers.limit(reserve);
    ui.label("lb_time").setText(TimeUtils::formatTime(seconds()));
    ui.label("lb_reserve").setText(TEXT("預備役") + " " + std::to_string(reserve));
    drawCosts();
}

int DlgCarrySoldier::seconds() const { return marching::seconds(stepsBetween(cid, tarcid, true), true); }
int64_t DlgCarrySoldier::food() const { return marching::food(soldiers, seconds()); }

void DlgCarrySoldier::drawCosts() { drawFood(ui.label("lb_food"), food()); }

void DlgCarrySoldier::send() {
    if (!soldiers) return showTextTip(TEXT("請選擇要運輸兵力數量"));
    provide(whileShown([this] { return food(); }), cid, whileShown([this] { depart(); }));
}

void DlgCarrySoldier::depart() {
    const auto counted = [eaten = food(), from = cid, gone = int(soldiers)](const Json&) {
        the<Musicplay>().playEffect("carrySoldier");
        auto garrison = garrisonIn(from);
        garrison.reserve = std::max(Headcount(), garrison.reserve + the<ToldReserves>().rest(garrison, -gone));
        the<Cities>().updateGarrison(garrison);
        tell(TargetChosen{});
        tellFoodEaten(eaten);
    };
    claim({"Map@transport", cid, tarcid, int(soldiers)},
          {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
