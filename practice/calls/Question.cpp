#include "game/store/records/questions.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/tables.h"
#include "practice/trade.h"

namespace practice {
namespace {
constexpr int survey = 1;  // the one that runs
constexpr int firstDone = 7, laterDone = 6;
constexpr size_t longest = 2000;  // bytes of a suggestion
const Award gift = {302, 1}, lastGift = {9, 1};

// Questions have to be answered in their order.
Json advance(int& step, int answered, int last) {
    if (answered != step + 1 || answered > last) refuse("請依序回答");
    step = answered;
    return {};
}

Json handIn(Player& me, int& step, int done, const std::string& words, const Award& award) {
    if (step >= done) refuse("獎勵已領取");
    if (step != done - 1) refuse("請依序回答");
    if (words.size() > longest) refuse("建議太長了");
    step = done;
    return grant(me, {award}).front();
}

Json choose(int& step, int answer, int question) {
    if (answer < 1 || answer > 3) refuse("請依序回答");
    return advance(step, question, question);
}
}  // namespace

CALL(Question, getQuestionInfo, Player& me) { return me.the<QuizProgress>(); }

CALL(Question, updateStep, Player& me, int item) { return advance(me.the<QuizProgress>().step, item, 5); }
CALL(Question, updateStep2, Player& me, int item) { return advance(me.the<QuizProgress>().step2, item, 4); }
CALL(Question, updateStep3, Player& me, int item) { return advance(me.the<QuizProgress>().step3, item, 4); }
CALL(Question, setsq1, Player& me, int answer) { return choose(me.the<QuizProgress>().step, answer, 6); }
CALL(Question, setsq2, Player& me, int answer) { return choose(me.the<QuizProgress>().step2, answer, 5); }
CALL(Question, setsq3, Player& me, int answer) { return choose(me.the<QuizProgress>().step3, answer, 5); }

CALL(Question, setsuggest, Player& me, std::string words) {
    return handIn(me, me.the<QuizProgress>().step, firstDone, words, gift);
}
CALL(Question, setsuggest2, Player& me, std::string words) {
    return handIn(me, me.the<QuizProgress>().step2, laterDone, words, gift);
}
CALL(Question, setsuggest3, Player& me, std::string words) {
    const auto granted = handIn(me, me.the<QuizProgress>().step3, laterDone, words, lastGift);
    me.the<QuizProgress>().award3 = me.world.now();
    return granted;
}

CALL(Question, getOperationInfo, Player& me) {
    auto& progress = me.the<SurveyProgress>();
    progress.type = survey;
    return progress;
}

CALL(Question, answerQuestion, Player& me, int answer, int type, int question) {
    const auto* row = tables().cfg_operation_question.find(type, question);
    if (!row || type != survey || answer < 1) refuse("請依序回答");
    return advance(me.the<SurveyProgress>().step, question, question);
}

CALL(Question, setOperationSuggest, Player& me, int type, std::string words) {
    auto& progress = me.the<SurveyProgress>();
    if (type != survey || tables().cfg_operation_question.find(type, progress.step + 1)) refuse("請依序回答");
    if (progress.ts) refuse("獎勵已領取");
    if (words.size() > longest) refuse("建議太長了");
    progress.ts = me.world.now();
    return grant(me, {gift}).front();
}
}  // namespace practice
