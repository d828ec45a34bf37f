#include "provisions.h"

#include "DlgUseItem.h"
#include "core/palette.h"
#include "core/toast.h"
#include "engine/Label.h"
#include "game/scene/SceneMain.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigTactics.h"

void provide(const std::function<int64_t()>& food, int cid, const Act& next) {
    const auto& user = the<RoleState>();
    if (user.uinfo.food >= food()) return next();
    if (user.isLYC()) return showTextTip(TEXT("糧草不足"));
    the<SceneMain>().showDialog<DlgUseItem>(Haste{ConfigTactics::WGFD, cid, food}, [next](const Json&) { next(); });
}

void drawFood(Label& label, int64_t food) {
    constexpr Color tooMuch{200, 30, 20};
    label.setText(std::to_string(food));
    label.setTextColor(food > the<RoleState>().uinfo.food ? tooMuch : palette("ink"));
}

static void tellSpent(const std::string& what) { showRichtextTip({{{what, 24, palette("red")}}}); }
void tellFoodEaten(int64_t food) { tellSpent(TEXT("糧草 {1}", -food)); }
void tellCopperPaid(int64_t copper) { tellSpent(TEXT("銅錢 {1}", -copper)); }
