#include "proclaim.h"

#include "DlgNationFound.h"
#include "DlgNationName.h"
#include "DlgNationSelect.h"
#include "core/Config.h"
#include "game/scene/SceneMain.h"

// The choice goes last: it may lead to another screen.
void endChoice() {
    const auto close = [](Dlg& dialog, bool open) {
        if (open) dialog.onClose();
    };
    const auto& scene = the<SceneMain>();
    close(the<DlgNationName>(), scene.findDialog<DlgNationName>());
    close(the<DlgNationFound>(), scene.findDialog<DlgNationFound>());
    close(the<DlgNationSelect>(), scene.findDialog<DlgNationSelect>());
}

void proclaim(DlgEmperorScroll::Edict edict, const std::string& country) {
    const auto& language = the<Config>().LANGUAGE;
    if (language == "ko_kr" || language == "ja_jp") return endChoice();
    the<SceneMain>().showDialog<DlgEmperorScroll>(edict, country, endChoice);
}
