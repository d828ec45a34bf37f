#include "healing.h"

#include "RoleState.h"
#include "config/ConfigData.h"
#include "core/text.h"
#include "formulas/offices.h"
#include "formulas/production.h"

bool hasSurgeons() { return the<RoleState>().uinfo.office >= offices::surgeons; }

double healedInAnHour() {
    const auto& user = the<RoleState>();
    return healedInAnHour(the<ConfigData>().data, user.uinfo.office, user.uinfo.mode);
}

std::string rulesOfWounds() {
    return TEXT("攻城時防守方損失的士兵中會有50%成為城池內的傷兵。") + "\n" +
           TEXT("進攻方損失的士兵中也會有50%成為傷兵，如攻城勝利則成為該城池內的傷兵，如失敗則成為出發城池內的傷兵。") +
           "\n" + TEXT("城池被佔領後，城池內的所有傷兵都將歸進攻方所有。") + "\n" +
           TEXT("每小時會有{1}個傷兵恢復成為城池的預備役。", healedInAnHour()) + "\n" +
           TEXT("非玩家歸屬的士兵不會產生傷兵。");
}
