#pragma once
#include "game/scene/Dlg.h"
#include "sayings.h"

// A shop whose keeper talks, with what the player has to spend.
class KeptShop : public Dlg {
public:
    static constexpr Color usual{67, 51, 25, 255}, warm{212, 47, 0, 255};
    void say(const std::string& words, Color ink = usual) const;
    void say(const Sayings& oneOf) const;

protected:
    bool buildShop(const std::string& file);
    static void fillBar(LoadingBar& bar, float percent, bool slowly);  // how much the keeper likes the player

private:
    void drawPurse() const;
    void buySilver() const;
};
