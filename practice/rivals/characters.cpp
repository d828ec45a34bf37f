#include "characters.h"

#include "rivals.h"
#include "words.h"

namespace practice {
namespace {
// {1} and {2} are as in `Topic`.
const std::map<Character, std::map<Topic, Lines>> lines = {
    {Character::fierce,
     {{Topic::idle,
       {"誰來打一場？我的馬快生鏽了！", "軍師畫了三天的計策，我說：直接撞門。", "今天練兵，喊得最大聲的加一塊肉！",
        "繞路？城牆就在前面，繞什麼路！"}},
      {Topic::conquered, {"我在{1}城下吼了一聲，門就開了！", "{1}打完了，還不過癮！下一座！"}},
      {Topic::coming,
       {"{2}！{1}的門你來開，還是我來撞？", "全軍跑步，目標{1}！{2}，站好別動！",
        "{1}！不繞路，不偷襲！{2}，聽見鼓聲就是我！"}},
      {Topic::challenge, {"{1}！滿天下就你像個對手！來分個高下！"}},
      {Topic::robbed, {"{2}，{1}這一仗打得痛快！再來！", "{1}你拿得走，我這口氣你拿不走！{2}，等著！"}},
      {Topic::homeless, {"{1}的門是我自己撞鬆的，不算{2}厲害！……好吧，算一半。"}},
      {Topic::beaten, {"{1}！我倒了，嗓門還站著！下一局等我！", "輸得痛快！{1}，你這個對手我交定了！"}},
      {Topic::grudge, {"{2}！{1}的城門，我做夢都在撞！", "{2}，別在{1}城頭吹風了，下來打！"}}}},
    {Character::gambler,
     {{Topic::idle,
       {"押明天下雨的，銅錢放左邊。", "昨晚擲骰子贏了一營兵，今早又輸回去了。",
        "出兵前擲了枚銅錢，它立著。所以我坐著。", "開盤了：下一個倒的是誰？押我的賠率很高。"}},
      {Topic::conquered, {"{1}到手，一賠三。我押的是自己。", "全押{1}，開出來了！下一把還是全押！"}},
      {Topic::coming, {"{2}，我全軍押{1}。跟不跟？", "銅錢說打{1}。{2}，有意見去找銅錢。"}},
      {Topic::challenge, {"{1}，最後一把，賭天下。誰也不准先離桌。"}},
      {Topic::robbed, {"{1}這一把{2}贏。骰子還在我手上，別走。", "早知道就押{2}了。{1}啊{1}，你害慘我了。"}},
      {Topic::homeless, {"我連{1}都押上桌了，沒想到{2}真的敢跟！"}},
      {Topic::beaten, {"本錢輸光了。{1}，借座城讓我翻本？不借？好吧。", "願賭服輸。{1}，下一局我換副骰子。"}},
      {Topic::grudge, {"我跟軍師賭了一頭牛，賭我拿得回{1}。{2}，幫個忙？", "{1}的事三局兩勝。{2}，這才第一局。"}}}},
    {Character::refined,
     {{Topic::idle,
       {"院裡梅花開了，今日只攻心，不攻城。", "棋下到一半，對手出征去了。但願他記得輪到誰。",
        "作了一首出征詩，士兵聽完都想回家。", "攻城之前，在下習慣先把茶喝完。"}},
      {Topic::conquered, {"{1}藏書甚豐，可惜前任城主不讀。在下代勞。", "入{1}，先題字，後點糧。"}},
      {Topic::coming, {"{2}，在下今日登門{1}，自備茶葉，也自備雲梯。", "聽說{1}的月色極好。{2}，借在下看幾年。"}},
      {Topic::challenge, {"{1}，棋盤前的好手只剩你我。在下執黑，請。"}},
      {Topic::robbed, {"{2}取{1}，佈局高明。在下這就去重讀兵書。", "{1}就送給{2}了。城樓的對聯還缺下聯，勞駕補上。"}},
      {Topic::homeless, {"{1}失守，琴還留在城樓上。{2}，請輕一點彈。"}},
      {Topic::beaten, {"{1}，這一局在下認輸。棋子收好，來日再下。", "天下如棋，{1}贏在最後一手。佩服，佩服。"}},
      {Topic::grudge, {"{2}，今夜的月光照著{1}，也照著在下的劍。", "為{1}寫了七首詩，首首都在罵{2}，但是押韻。"}}}},
    {Character::careful,
     {{Topic::idle,
       {"城門鎖了三道，鑰匙……鑰匙呢？", "城外太安靜了，一定有詐。我再去看一眼。",
        "米重新數過，少了一粒。今晚加派守衛。", "城牆再加高一尺我就睡得著。去年也是這麼說的。"}},
      {Topic::conquered, {"{1}拿下了。先查地窖，再查水井，再查床底。", "算了九遍才敢打{1}，原來一遍就夠。"}},
      {Topic::challenge, {"{1}，我算了十遍，最後站在我門口的都是你。"}},
      {Topic::robbed, {"我早說{1}的牆不夠高！{2}，你評評理。", "昨晚夢見{2}，今天就丟了{1}。以後不睡了。"}},
      {Topic::homeless, {"{1}有三道門、四道鎖，{2}到底是從哪裡進來的？"}},
      {Topic::beaten, {"{1}，最壞的事終於發生了。奇怪，反而輕鬆了。", "地道挖了半年，今天總算用上了。{1}，再會。"}},
      {Topic::grudge, {"{2}，{1}西牆有條縫，補了沒有？隨口問問。", "丟了{1}以後我多裝了六道鎖。{2}，全是因為你。"}}}}};
}  // namespace

// The less caution, the fiercer.
Character characterOf(Player& rival) {
    constexpr double least = 1.2, step = 0.2;
    const int character = int((rival.the<Rival>().caution - least) / step + 0.01);
    return Character(std::clamp(character, int(Character::fierce), int(Character::careful)));
}

const Lines& ownLines(Character character, Topic topic) {
    static const Lines none;
    const auto& known = lines.at(character);
    const auto found = known.find(topic);
    return found == known.end() ? none : found->second;
}
}  // namespace practice
