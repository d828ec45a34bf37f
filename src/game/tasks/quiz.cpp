#include "quiz.h"

#include <algorithm>

namespace {
constexpr QuizQuestion firstSteps[] = {
    {"1.哪種建築能為您帶來銅錢？", {"民居", "市集", "農田"}, 2},
    {"2.想要更多預備役，該多蓋什麼？", {"民居", "市集", "農田"}, 1},
    {"3.農田裡長出來的是什麼？", {"元寶", "銅錢", "糧草"}, 3},
    {"4.武將帶的士兵，是從哪裡來的？", {"所在城池的預備役", "商店", "隔壁鄰居"}, 1},
    {"5.太守府升級以後，城池會怎樣？", {"換一位太守", "產出更多", "不用再吃飯"}, 2},
    {"6.打到現在，您覺得這場仗難不難？", {"太容易了", "剛剛好", "有點吃力"}},
};
constexpr QuizQuestion firstRooms[] = {
    {"1.「財源滾滾」這張計策卡能變出什麼？", {"銅錢", "糧草", "士兵"}, 1},
    {"2.儲備的武將經驗有什麼用？", {"換取元寶", "招募武將", "提升武將等級"}, 3},
    {"3.怎樣才算一統天下？", {"銅錢最多", "擊敗所有對手", "蓋滿民居"}, 2},
    {"4.這一局結束後，誰會陪您到下一局？", {"武將", "城池", "預備役"}, 1},
    {"5.您最喜歡做哪一件事？", {"攻城略地", "經營城池", "收集武將"}},
};
constexpr QuizQuestion offices[] = {
    {"1.官職提升後，什麼的上限會跟著提高？", {"君主等級", "城池數量", "武將身高"}, 1},
    {"2.下面哪一個官職最高？", {"縣令", "郡守", "丞相"}, 3},
    {"3.從縣長開始，想再往上升要累積什麼？", {"銅錢", "官職積分", "糧草"}, 2},
    {"4.官職越高，城池的產出會怎樣？", {"越來越多", "越來越少", "完全不變"}, 1},
    {"5.您最期待官職帶來什麼？", {"更強的軍隊", "更多的禮物", "更響亮的名號"}},
};

constexpr QuizStage stages[] = {
    {firstSteps, "7.還有什麼想告訴小玉的？每一句都會讀，還備了一份小禮物。", "Question@updateStep", "Question@setsq1",
     "Question@setsuggest"},
    {firstRooms, "6.哪裡還不夠好玩？請直說，小玉不會哭的。禮物照送。", "Question@updateStep2", "Question@setsq2",
     "Question@setsuggest2"},
    {offices, "6.如果您是皇帝，第一道聖旨想改掉遊戲裡的什麼？", "Question@updateStep3", "Question@setsq3",
     "Question@setsuggest3"},
};
constexpr int first = 7, second = 6, third = 6;  // the progress of a stage that is done
}  // namespace

const QuizStage& quizStage(int stage) { return stages[stage - 1]; }

QuizPlace placeIn(const QuizProgress& progress) {
    const int stage = progress.step < first && !progress.step2 ? 1 : progress.step2 < second ? 2 : 3;
    const int done = stage == 1 ? progress.step : stage == 2 ? progress.step2 : progress.step3;
    return {stage, std::clamp(done, 0, quizStage(stage).items() - 1) + 1};  // whatever the server says
}

int stageDue(const QuizProgress& progress) {
    if (progress.step < first) return progress.step2 ? 0 : 1;
    if (progress.step2 < second) return 2;
    return progress.step3 < third ? 3 : 0;
}
