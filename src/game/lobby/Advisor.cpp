#include "Advisor.h"

#include <random>

#include "ViewContinue.h"
#include "core/BtnClickActions.h"
#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/store/ConfigData.h"

void Advisor::create() {
    question = nullptr;
    lobby.on("btn_refreshTip", [this] { drawQuestion(); });
    lobby.on("btn_ask", [this] { answer(); });
    UICommon::addEffectFile("xiaoyu");
    lady = &lobby.ui["pnl_boss"].add(make<Armature>("xiaoyu"));
    lady->onEnd([this](const std::string&) { lady->play("Animation1", Loop::forever); });
}

void Advisor::speak() {
    lady->play("speaking", Loop::once);
    constexpr Size border{60, 41};
    auto& words = lobby.ui.label("Text_yuTip");
    auto& bubble = lobby.ui["pnl_yuTip"];
    const auto size = words.drawnSize();
    bubble.setSize({size.width + border.width, size.height + border.height});
    bubble.layOut();
    BtnClickActions::viewContinueActions(bubble, words);
}

void Advisor::drawQuestion() {
    static std::minstd_rand random{std::random_device()()};
    std::vector<const CfgAdvice*> questions;
    std::vector<int> weights;
    for (const auto& [id, advice] : the<ConfigData>().data.cfg_advice) {
        if (&advice == question) continue;
        questions.push_back(&advice);
        weights.push_back(advice.weight);
    }
    if (questions.empty()) return;
    question = questions[std::discrete_distribution<size_t>(weights.begin(), weights.end())(random)];
    lobby.ui.label("Text_AskTip").setText(question->question);
}

void Advisor::answer() {
    if (!question) return;
    lobby.ui.label("Text_yuTip").setText(question->answer);
    speak();
}
