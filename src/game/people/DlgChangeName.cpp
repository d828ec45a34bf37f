#include "DlgChangeName.h"

#include "core/strings.h"
#include "core/toast.h"
#include "game/platform/Platform.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/scene/typedText.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/formulas/prices.h"
#include "game/store/news.h"
#include "game/store/records/itemClass.h"

namespace {
// In a room the name is also written on his cities.
void takeOver(const std::string& name) {
    auto& user = the<RoleState>();
    user.updateUserInfo({{"uname", name}});
    if (auto* lord = the<Lords>().rolesInfo.find(user.uinfo.uid)) {
        lord->uname = name;
        tell(LordJoined{*lord});
    }
}
}  // namespace

void DlgChangeName::onCreate() {
    ui.label("Text_price").setText(std::to_string(prices::newName));
    on("btn_yes", [this] { changeName(); });
    on("btn_no", [this] { onClose(); });
}

void DlgChangeName::changeName() {
    const auto name = typedWord(ui.field("txtF"));
    if (name.empty() || name == the<RoleState>().uinfo.uname)
        return the<SceneMain>().showDialogAlert(TEXT("請輸入正確的新名字"));
    if (name.find_first_of("@\\/?!&<>^$'%\",| ") != name.npos)
        return the<SceneMain>().showDialogAlert(TEXT("不能包含@\\/?!&<>^$'%\",|空格等特殊字元"));
    if (the<Platform>().isChineseMainland() && cantSetName(name)) return showTextTip(TEXT("不能包含表情符號"));
    const auto counted = [name](const Json&) {
        addItem(Item::money, -prices::newName);
        takeOver(name);
    };
    claim({"Role@resetName", name}, {.counted = counted, .shown = [this](const Json&) { onClose(); }});
}
