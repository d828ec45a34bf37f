#include "DlgNationName.h"

#include "DlgNationSelect.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/scene/typedText.h"
#include "game/store/Countries.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/offices.h"
#include "game/store/records/itemClass.h"
#include "proclaim.h"

void DlgNationName::onCreate() {
    on("btn_yes", [this] { found(); });
    on("btn_no", [this] { onClose(); });
}

void DlgNationName::found() {
    const auto name = typedWord(ui.field("txtF"));
    if (name.empty()) return the<SceneMain>().showDialogAlert(TEXT("請輸入正確的新名字"));
    if (holdsRefusedSigns(name)) return;
    if (cantSetName(name)) return showTextTip(TEXT("請輸入正確的新名字"));
    const auto rule = [name](const Json& country) {
        if (the<RoleState>().uinfo.office < offices::emperor) addItem(Item::foundingEdict, -1);
        the<Countries>().rule(from<CountryRecord>(country));
        proclaim(DlgEmperorScroll::founding, name);
    };
    claim({"Country@create", name}, {.counted = rule, .refused = [] { the<DlgNationSelect>().lookAgain(); }});
}
