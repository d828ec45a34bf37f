#pragma once
#include "game/scene/Dlg.h"

// A lord writes what he calls out to heroes.
class DlgWorthyCall : public Dlg {
public:
    DlgWorthyCall() : Dlg("DlgWorthyCall.csb") {}
    void onCreate() override;
    void onShow();

private:
    void publish();

    int64_t lastTs = 0;  // when he last did
};
