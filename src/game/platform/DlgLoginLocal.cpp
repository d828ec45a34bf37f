#include "DlgLoginLocal.h"

#include "engine/Settings.h"
#include "game/scene/typedText.h"

void DlgLoginLocal::onCreate() {
    ui.field("tf_account").setText(Settings::text("_account"));
    on("btn_yes", [this] { confirm(); });
}

void DlgLoginLocal::confirm() {
    const auto account = typedWord(ui.field("tf_account")), password = ui.field("tf_password").text();
    Settings::set("_account", account);
    onClose();
    callback(account, password);
}
