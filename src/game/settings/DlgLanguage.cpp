#include "DlgLanguage.h"

#include "core/Config.h"

void DlgLanguage::onCreate() {
    const std::pair<const char*, const char*> languages[] = {
        {"btn_lang1", "zh_cn"}, {"btn_lang2", "zh_tw"}, {"btn_lang3", "ja_jp"}, {"btn_lang4", "ko_kr"}};
    for (const auto& [button, code] : languages) {
        if (code == the<Config>().LANGUAGE) ui["img_inuse"].setPosition(ui[button].position());
        on(button, [this, code = std::string(code)] {
            onClose();
            if (code != the<Config>().LANGUAGE) chosen(code);
        });
    }
}
