#include "DlgLoginLocal.h"

#include "engine/Settings.h"

void DlgLoginLocal::onCreate() {
    if (build("DlgLoginLocal.csb")) ui.field("tf_account").setText(Settings::text("_account"));
}

void DlgLoginLocal::onBtnClick(Widget& button) {
    if (button.name() != "btn_yes") return;
    const auto account = ui.field("tf_account").text(), password = ui.field("tf_password").text();
    Settings::set("_account", account);
    onClose();
    callback(account, password);
}
