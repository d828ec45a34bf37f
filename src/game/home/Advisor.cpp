#include "Advisor.h"

#include "MainView.h"
#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/scene/lessons.h"

void Advisor::create(const std::string& figure) {
    UICommon::addEffectFile(figure);
    lady = &screen.ui["pnl_boss"].add(make<Armature>(figure));
    hideWhileTaught(screen, {"pnl_boss", "pnl_yuTip"});
    lady->onEnd([this](const std::string&) { lady->play(rests, Loop::forever); });
}

void Advisor::say(const std::string& words, const std::string& mood) {
    rests = mood.empty() ? "Animation1" : mood;
    lady->play(rests + "-speaking", Loop::once);
    constexpr Size border{60, 41};
    auto& label = screen.ui.label("Text_yuTip");
    auto& bubble = screen.ui["pnl_yuTip"];
    label.setText(words);
    const auto size = label.drawnSize();
    bubble.setSize({size.width + border.width, size.height + border.height});
    bubble.layOut();
    BtnClickActions::viewContinueActions(bubble, label);
}
