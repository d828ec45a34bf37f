#include "typedText.h"

#include "SceneMain.h"
#include "engine/TextField.h"
#include "game/store/formulas/countries.h"

std::string typedWord(const TextField& field) {
    std::string_view word = field.text();
    const auto drop = [&word](std::string_view blank) {
        if (word.starts_with(blank)) return word.remove_prefix(blank.size()), true;
        if (word.ends_with(blank)) return word.remove_suffix(blank.size()), true;
        return false;
    };
    while (drop(" ") || drop("\n") || drop("\u3000")) {}
    return std::string(word);
}

bool holdsRefusedSigns(const std::string& text) {
    if (!countries::hasRefusedSigns(text)) return false;
    the<SceneMain>().showDialogAlert(TEXT("不能包含@\\/?!&<>^$'%\",|空格等特殊字元"));
    return true;
}
