#include "DlgLanguage.h"

#include "core/Config.h"
#include "core/strings.h"

namespace {
const std::string codes[] = {"zh_cn", "zh_tw", "ja_jp", "ko_kr"};  // by the last digit of the button's name
}

void DlgLanguage::onBtnClick(Widget& button) {
    onClose();
    if (!contains(button.name(), "btn_lang")) return;
    const auto& code = codes[button.name().back() - '1'];
    if (code != the<Config>().LANGUAGE) chosen(code);
}
