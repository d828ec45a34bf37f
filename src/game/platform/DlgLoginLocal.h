#pragma once
#include "game/scene/Dlg.h"

// Where a developer types an account and its password. The account is there again the next time, the password isn't.
class DlgLoginLocal : public Dlg {
public:
    using Confirmed = std::function<void(const std::string& account, const std::string& password)>;

    DlgLoginLocal() : Dlg("DlgLoginLocal.csb") {}
    void onCreate() override;
    void onShow(Confirmed confirmed) { callback = std::move(confirmed); }

private:
    void confirm();

    Confirmed callback;
};
