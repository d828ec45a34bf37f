#include "provisions.h"

#include "DlgUseItem.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/store/ConfigTactics.h"
#include "game/store/UserData.h"

void provide(int64_t food, const Act& next) {
    const auto& user = the<UserData>();
    if (user.uinfo.food >= food) return next();
    if (user.isLYC()) return showTextTip(TEXT("糧草不足"));
    the<SceneMain>().showDialog<DlgUseItem>(Haste{.tactic = ConfigTactics::WGFD, .needed = food},
                                            [next](const Json&) { next(); });
}

void tellFoodEaten(int64_t food) { showRichtextTip({{{TEXT("糧草 {1}", -food), 24, {255, 0, 0}}}}); }
