#include "officeRules.h"

#include "game/store/config/ConfigData.h"
#include "game/store/formulas/offices.h"

RteList officeRules(int office) {
    const auto& offices = the<ConfigData>().data.cfg_office;
    const auto* row = offices.find(office);
    const auto* above = offices.find(office + 1);
    if (!row) return {};
    RteList runs;
    const auto tell = [&runs](const std::string& words) { runs.push_back({words, 21, {197, 162, 117}}); };
    const auto pause = [&runs] { runs.push_back({" \n", 10, {}}); };
    if (office == 1 && above) tell(TEXT("完成新手試煉您將升職至{1}", above->name));
    if (office == offices::first && above) tell(TEXT("成功統一全國一次或君主等級達到10級您將升職至{1}", above->name));
    if (office >= offices::emperor && !row->holdPoint) {
        tell(TEXT("下次皇帝爭奪戰之前您不會被降職\n"));
        pause();
    }
    if (row->losePoint > 0) {
        tell(TEXT("每次擊敗其他玩家+{1}分，被擊敗-{2}分\n", row->winPoint, row->losePoint));
        pause();
    } else if (office >= offices::emperor) {
        tell(TEXT("每次被擊敗不會扣除您的積分\n"));
        pause();
    }
    return runs;
}
