#include "DlgCountryApplySet.h"

#include "core/pictures.h"
#include "game/store/Countries.h"

namespace {
constexpr int offices[] = {0, 4, 5, 6}, levels[] = {0, 15, 20, 25};  // as the layout names them
}

void DlgCountryApplySet::onCreate() {
    for (size_t i = 0; i < std::size(offices); ++i) {
        on("btn_o" + std::to_string(i + 1), [this, i] {
            office = offices[i];
            draw();
        });
        on("btn_l" + std::to_string(i + 1), [this, i] {
            level = levels[i];
            draw();
        });
    }
    on("btn_ok", [this] { save(); });
    on("btn_cancle", [this] { onClose(); });
}

void DlgCountryApplySet::onShow() {
    office = the<Countries>().mine.country.officeLimit;
    level = the<Countries>().mine.country.levelLimit;
}

void DlgCountryApplySet::draw() {
    if (!the<Countries>().belongs()) return onClose();
    constexpr int chosen = 1111, other = 1110;
    for (size_t i = 0; i < std::size(offices); ++i) {
        setButtonPicture(ui.button("btn_o" + std::to_string(i + 1)), office == offices[i] ? chosen : other);
        setButtonPicture(ui.button("btn_l" + std::to_string(i + 1)), level == levels[i] ? chosen : other);
    }
}

void DlgCountryApplySet::save() {
    claim({"Country@setApplyLimit", office, level},
          {.counted = [office = office, level = level](const Json&) { the<Countries>().setLimits(office, level); },
           .shown = [this](const Json&) { onClose(); }});
}
