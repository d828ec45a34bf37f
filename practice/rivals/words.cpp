#include "words.h"

#include <algorithm>
#include <map>
#include <vector>

namespace practice {
namespace {
using Lines = std::vector<const char*>;

const std::map<Topic, Lines> topics = {
    {Topic::idle,
     {"今日天氣甚好，適合攻城。", "誰動了我的糧倉？", "斥候回報：前方有熱鬧可看。", "兵貴神速，諸位請了！",
      "我的軍師說今日不宜出門，所以我派他去了。", "昨晚夢見一統天下，醒來只剩一床被子。",
      "誰家的雞跑進我軍營了？晚飯前來領。"}},
    {Topic::strong,  // {1}: his cities
     {"{1}座城池盡在我手，還有誰不服？", "我軍糧草充足，勸各位早些歸順。", "{1}城在握，天下指日可待！",
      "{1}座城，鑰匙多到我自己都認不得了。"}},
    {Topic::weak,
     {"各位高抬貴手，我只想種田…", "有沒有人願意結盟？一起守城！", "我這小城無油水可撈，去打別人吧。",
      "我的兵能一個打十個，可惜只有一個。"}},
    {Topic::lobby,
     {"各位早，今天誰先出征？", "郡守區有人一起組隊嗎？", "剛打下長安，糧草已經見底了…", "皇帝爭奪戰別忘了報名！",
      "誰家的斥候又在我城外轉來轉去？", "有人見過我的軍師嗎？他說去買早飯，三天了。",
      "昨天輸給一個新手，打完他還問我怎麼出征。", "剛升了官，俸祿還沒領，客已經請完了。",
      "結盟的那位，你的兵還在我家吃飯，該接回去了。", "請教各位，武將吵著要加薪怎麼辦？"}},
    // {1}: whom or what it is about
    {Topic::newcomer, {"{1}來了！茶已泡好，城門已關好。", "歡迎{1}，先說好，別從我這邊打起。"}},
    {Topic::conquered,
     {"{1}歸我了，各位不必送行。", "{1}的城牆，比想像中矮。", "{1}的百姓開門迎接，還順便推銷了土產。",
      "{1}到手。廚子留下，其他人請便。", "從{1}的城樓往下看，各位都好小。"}},
    {Topic::lost,
     {"{1}只是借你的，我會回來拿！", "丟了{1}，晚飯都不香了…", "{1}丟了，帳本也丟了。後面這件倒是好事。",
      "拿了{1}的那位，院裡的花記得澆水。"}},
    {Topic::held,
     {"想要{1}？先問過我的弓箭手。", "{1}還在，我的鬍子也還在。", "打{1}的朋友，你的梯子忘了帶走。",
      "{1}的城牆剛刷過漆，別靠太近。"}},
    {Topic::fallen,
     {"{1}走好，下一局再戰。", "少了{1}，這裡安靜多了。", "可惜了{1}，他家的酒不錯。", "{1}收攤了，下一個是誰？"}},
    {Topic::allied, {"{1}，盟約我蓋了印，今後有難同當，有酒同喝。", "從今天起，{1}的敵人就是我的敵人。"}},
    {Topic::country,
     {"國務做完了沒？武魂別忘了領。", "內閣今天誰當值？", "為國爭光，今天我先出征！", "咱們國家的酒，還是最香的。",
      "新來的國民，記得跟大家打聲招呼。", "國庫我數過了，夠吃到下一場仗。", "誰把國旗晾在我家院子裡了？"}},
};

// Whoever names one of the words hears one of the answers.
struct Answer {
    Lines words, answers;
};
const Answer answers[] = {
    {{"結盟", "同盟", "联盟", "盟友", "동맹", "ally", "alliance"},
     {"結盟？先把你的糧草借我看看。", "送張盟約過來，我考慮考慮。"}},
    {{"打", "攻", "滅", "戰", "战", "攻め", "倒す", "공격", "싸", "attack", "fight"},
     {"放馬過來，我正閒著！", "打我之前，先看看你背後。"}},
    {{"你好", "大家好", "早", "哈囉", "嗨", "こんにちは", "おはよう", "よろしく", "안녕", "hello", "hi"},
     {"幸會幸會，今天不打你。", "你好！城門沒關，人別進來。"}},
    {{"謝", "谢", "感謝", "ありがとう", "감사", "고마", "thank"}, {"客氣什麼，利息照算。"}},
    {{"?", "？", "嗎", "吗", "呢"}, {"這要問我的軍師，他在午睡。", "天機不可洩漏。", "我也想知道。"}},
    {{""}, {"說得好，我沒聽懂。", "這話記下了，日後慢慢算。", "有理，有理。"}},
};

}  // namespace

std::string wordsOn(Topic topic, Dice& dice, const Said& before) {
    const auto newest = before.messages.rbegin(), end = before.messages.rend();
    std::map<std::ptrdiff_t, Lines> byAge;  // how many messages ago; what was never said is the oldest
    for (const auto* line : topics.at(topic))
        byAge[std::ranges::find(newest, end, line, &Saying::msg) - newest].push_back(line);
    return dice.any(byAge.rbegin()->second);
}

std::string answerTo(const std::string& words, Dice& dice) {
    for (const auto& [heard, replies] : answers)
        for (const auto* word : heard)
            if (words.find(word) != words.npos) return dice.any(replies);
    return {};
}
}  // namespace practice
