#include "provisions.h"

#include "DlgUseItem.h"
#include "core/toast.h"
#include "engine/Label.h"
#include "game/scene/SceneMain.h"
#include "game/store/ConfigTactics.h"
#include "game/store/RoleState.h"

void provide(const std::function<int64_t()>& food, int cid, const Act& next) {
    const auto& user = the<RoleState>();
    if (user.uinfo.food >= food()) return next();
    if (user.isLYC()) return showTextTip(TEXT("糧草不足"));
    the<SceneMain>().showDialog<DlgUseItem>(Haste{ConfigTactics::WGFD, cid, food}, [next](const Json&) { next(); });
}

void drawFood(Label& label, int64_t food) {
    constexpr Color ink{58, 36, 25}, tooMuch{200, 30, 20};
    label.setText(std::to_string(food));
    label.setTextColor(food > the<RoleState>().uinfo.food ? tooMuch : ink);
}

static void tellSpent(const std::string& what) { showRichtextTip({{{what, 24, {255, 0, 0}}}}); }
void tellFoodEaten(int64_t food) { tellSpent(TEXT("糧草 {1}", -food)); }
void tellCopperPaid(int64_t copper) { tellSpent(TEXT("銅錢 {1}", -copper)); }
