#pragma once
#include "game/scene/Dlg.h"

// A lord writes what he calls out to heroes.
class DlgWorthyCall : public Dlg {
public:
    using Written = std::function<void(const std::string& paper)>;

    void onCreate() override;
    void onShow(const std::string& paper, Written written);

private:
    void publish();

    Written written;
    int64_t lastTs = 0;  // when he last did
};
