#pragma once
#include <optional>

#include "game/scene/Dlg.h"
#include "sayings.h"

// A shop whose keeper talks, with what the player has to spend.
class KeptShop : public Dlg {
public:
    using Dlg::Dlg;
    void draw() override;
    void onClose() override;

    static constexpr Color usual{67, 51, 25, 255}, warm{212, 47, 0, 255};
    void say(const std::string& words, Color ink = usual) const;

protected:
    void loadLayout() override;
    void drawLiking(LoadingBar& bar, float percent);  // how much the keeper likes the player

private:
    void buySilver() const;

    std::optional<float> liking;  // as the bar shows it, or will in a moment
};
