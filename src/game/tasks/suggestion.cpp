#include "suggestion.h"

#include "game/store/GiftCodes.h"

// Where no gift codes are taken, nobody asks for a rating either.
void drawSuggestion(const Ui& ui, const std::string& prompt) {
    const bool rates = the<GiftCodes>().open;
    auto& submit = ui["btn_sub"];
    const float besides = 150, middle = ui["pnl_adv"].width() / 2;
    ui.label("lb_title_adv").setText(prompt);
    ui["btn_praise"].setVisible(rates);
    ui["lb_title_0"].setVisible(rates);
    submit.setX(rates ? besides : middle);
}
