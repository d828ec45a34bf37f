#include "typedText.h"

#include "SceneMain.h"
#include "game/store/formulas/countries.h"

bool holdsRefusedSigns(const std::string& text) {
    if (!countries::hasRefusedSigns(text)) return false;
    the<SceneMain>().showDialogAlert(TEXT("不能包含@\\/?!&<>^$'%\",|空格等特殊字元"));
    return true;
}
