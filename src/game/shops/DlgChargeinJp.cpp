#include "DlgChargeinJp.h"

#include "core/pictures.h"
#include "minors.h"

void DlgChargeinJp::onCreate() {
    on("btn_1", [this] { choose(Minor::minor); });
    on("btn_2", [this] { choose(Minor::adult); });
}

void DlgChargeinJp::onShow() {
    chosen = declared = Minor::undeclared;
    ask({"Adults@getAdults"}, [this](const Json& record) { chosen = declared = from<Minor>(record).type; });
}

// A declaration can be changed, but not taken back.
void DlgChargeinJp::choose(int type) {
    chosen = chosen == type ? int(Minor::undeclared) : type;
    draw();
    if (!chosen) return;
    const auto keep = [this, type](const Json&) { declared = type; };
    claim({"Adults@setAdults", type}, {.shown = keep, .refused = [this] { chosen = declared; }});
}

void DlgChargeinJp::draw() {
    constexpr int off = 1110, on = 1111;
    ui.button("btn_1").setPictures(buttonPicture(chosen == Minor::minor ? on : off));
    ui.button("btn_2").setPictures(buttonPicture(chosen == Minor::adult ? on : off));
}
