#include "Questions.h"

#include <random>

#include "ViewContinue.h"
#include "game/store/config/ConfigData.h"
#include "game/store/words/roomTime.h"

void Questions::create() {
    question = nullptr;
    lobby.on("btn_refreshTip", [this] { draw(); });
    lobby.on("btn_ask", [this] { answer(); });
    draw();
}

void Questions::draw() {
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

void Questions::answer() {
    if (question) lobby.advisor.say(tellNight(question->answer), question->mood);
}
