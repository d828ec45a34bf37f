#include "weekendRules.h"

#include "core/palette.h"
#include "game/store/records/GameMode.h"

namespace {

constexpr const char* const contest[] = {
    "參加次數不限。每個週末能得的積分有上限，官職越高，上限越高。",
    "按官職匹配對手。可以與好友組隊報名，也可以獨自報名，由系統湊成一隊。",
    "只能在休息區報名，正在征戰的君主請先打完這一仗。",
    "一張地圖最多40支隊伍，各守四十座主城中的一座。",
    "每隊三人，城池由全隊共有，建築和資源各管各的。",
    "每座城池由全隊一起防守，守城順序由隊長排定。",
    "太守府開局便是最高等級，產量加倍。城池易主時，只有太守府留下，其餘建築全毀。",
    "不能結盟，也不能偵查。",
    "不增減官職積分。",
    "到了280年，活動自動結束，算作平局。獎勵看出局先後，以及消滅了多少勢力。",
    "從220年起可以投降，但須兩名隊友都同意。",
};
constexpr const char* const luoyang[] = {
    "先攻下洛陽的隊伍獲勝。時間到了仍未攻下，消滅洛陽守軍多的獲勝；若一樣多，剩餘糧草多的獲勝。",
    "只有糧草是有限的，來自自己的據點，以及本隊佔領的村莊。",
    "村莊和關隘由全隊共同駐守，守城順序可以調整。",
    "只能在自己的據點補充士兵。",
    "兩隊都進入地圖後，才能攻打八座關隘。關隘不產糧草，但每攻下一座，攻打洛陽時城牆的傷害降低35%，減傷也降低35%。",
};
constexpr const char* const contestRewards[] = {
    "獎勵是積分，沒有君主經驗。",
    "三名隊員所得相同。",
    "統一天下、消滅勢力，都不發征戰寶箱。",
    "積分分兩筆發放：\n       每淘汰一支敵隊，每名隊員得300積分；\n       再按隊伍名次發放，見下表。",
};
constexpr const char* const luoyangRewards[] = {
    "獎勵是積分，沒有君主經驗。",
    "三名隊員所得相同。",
    "沒有統一任務。消耗的士兵和銅錢，不計入任務和成就。",
    "如果兩隊都沒有消滅洛陽守軍，誰也得不到積分。",
    "積分上限與模擬皇帝戰相同。",
};

template <size_t count>
RteList page(const char* heading, const char* const (&paragraphs)[count]) {
    constexpr float space = 12;
    RteList runs = {{TEXT(heading) + "\n", 24, palette("bronze")}};
    for (size_t i = 0; i < count; ++i) {
        runs.push_back({"\n", space, palette("linen")});
        runs.push_back({std::to_string(i + 1) + ". " + TEXT(paragraphs[i]) + "\n", 22, palette("linen")});
    }
    return runs;
}
}  // namespace

RteList weekendRules(int mode) { return mode == GameMode::LYC ? page("活動介紹", luoyang) : page("活動介紹", contest); }

RteList weekendRewards(int mode) {
    if (mode != GameMode::LYC) return page("獎勵規則", contestRewards);
    auto runs = page("獎勵規則", luoyangRewards);
    runs.push_back({"   " + TEXT("活動獎勵為："), 22, palette("linen")});
    return runs;
}

RteList weekendLimits() {
    return {{std::to_string(std::size(contestRewards) + 1) + ". " + TEXT("每個週末能得的積分上限，按戰區而定："), 24,
             palette("linen")}};
}
