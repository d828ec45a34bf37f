#include "helpPages.h"

#include <map>

#include "core/palette.h"

namespace {
struct Style {
    float size;
    Color color;
};
constexpr Style heading{24, palette("gold")}, subheading{22, palette("gold")}, body{22, palette("sand")},
    prize{22, palette("leaf")};

struct Line {
    Style style;
    const char* text;
};

// A heading and a numbered rule stand a little apart from what is before them.
bool standsApart(const Line& line) {
    return line.style.color == heading.color || std::string_view(line.text).substr(1, 2) == ". ";
}

const std::map<std::string, std::vector<Line>> pages = {
    {"Influence",
     {
         {heading, "參戰條件"},
         {body, "報名期間，從官職排行前200名中選出參戰者。三人結成一方勢力，40方混戰。"},
         {heading, "戰鬥規則"},
         {body, "城池由全隊共有，建築和錢糧各管各的。"},
         {body, "一座城的守軍，是三人在此駐軍的總和。"},
         {body, "誰先守城，由勢力之主排定。武將打完，才輪到預備役。"},
         {body, "城池易主，城中建築全毀。"},
         {body, "不能偵查，也不增減官職積分。"},
         {body, "武將經驗加倍。"},
         {heading, "獲勝獎勵"},
         {body, "越晚出局，名次越高。征戰獎勵，全隊人人有份。"},
         {prize, "第1名：頭等獎勵，外加一張龍椅"},
         {prize, "第2至5名：二等獎勵"},
         {prize, "第6至15名：三等獎勵"},
         {prize, "第16至30名：四等獎勵"},
         {prize, "第31至40名：沒有獎勵，回家多吃一碗飯"},
     }},
    {"EmperorApply",
     {
         {heading, "活動內容："},
         {body, "郡守以上的君主齊聚爭帝區，一戰定天下。統一者登基為帝，輔佐他的人封為諸侯。"},
         {heading, "活動流程："},
         {body, "官職到達郡守即可報名。召得300名義軍的人，依官職與官職積分，前40名成為諸侯。"},
         {body, "第41至200名是英雄，可以追隨一位諸侯。入選者進入爭帝區作戰。"},
         {heading, "活動獎勵："},
         {prize, "報名就送100元寶。"},
         {prize, "入選者另得出征物資。"},
         {prize, "城中每天都有政務，處理一件，得一份道具。"},
         {prize, "越晚出局，名次獎勵越好。"},
         {prize, "新帝與諸侯可以冊封武將，戰力永久提升。"},
     }},
    {"WorthyApply",
     {
         {heading, "諸侯篇："},
         {body, "前來投效的英雄，都在英雄堂等您。"},
         {body, "您最多接納兩位，納賢截止之前可以換人。"},
         {body, "納賢一截止，已接納的英雄就不能再換了。"},
         {heading, "英雄篇："},
         {body, "在諸侯榜上選一位諸侯，向他投效。"},
         {body, "投效截止之前，可以改投別人。"},
         {body, "一旦被接納，就得等他放人才能離開。"},
         {heading, "徵召截止時："},
         {body, "還沒有主公的英雄，官職積分最低的80名落選，其餘隨機分給未滿兩人的諸侯。"},
     }},
    {"EmperorGuessRule",
     {
         {heading, "規則說明："},
         {body, "官職到達縣長，又不在爭帝區作戰的人，都可以競猜。剛出局的也可以，您最清楚下一個是誰。"},
         {subheading, "競猜共有如下3種方式:"},
         {body, "免費：依序猜中接下來出局的2位主公，得功勳寶箱5個。"},
         {body, "10元寶：依序猜中3位，得50元寶、功勳寶箱8個。"},
         {body, "30元寶：依序猜中4位，得200元寶、功勳寶箱12個。"},
         {body, "獎勵以郵件送達。"},
         {body, "結果一出，就可以再猜一次。"},
         {body, "只剩5位主公時，競猜截止。"},
     }},
    {"GeneralAwaken",
     {
         {body, "1. 覺醒要點亮四張星圖，可以同時進行。"},
         {body, "2. 每張星圖的星辰依次點亮，點一下就知道它增加什麼。"},
         {body, "3. 點亮第一張星圖，戰法就會覺醒，不論是哪一張。其餘三張讓它更強。"},
         {body, "4. 四張全部點亮，武將就能換上覺醒後的形象。"},
         {body, "5. 重置武將，星圖也會一併重置。"},
     }},
    {"DlgNationSelect",
     {
         {heading, "國家介紹："},
         {body, "1. 皇帝爭奪戰的新皇帝可以建國，有10席內閣、200位國民。"},
         {body, "2. 已有國家的皇帝繼承舊國，多2席內閣、20位國民。內閣若不足8席，就恢復為10席。"},
         {body, "3. 其他國家各少1席內閣，一席不剩便亡國。席位不夠時，官職最低的閣員先離開。"},
         {body, "4. 皇帝可以把官職積分賞給內閣成員。"},
     }},
    {"CountryPoint",
     {
         {body, "皇帝在位期間共可發500積分"},
         {body, "分發對象僅限自己或本國內閣成員"},
         {body, "此屆皇帝期間每人最多被發200積分"},
     }},
    {"DlgActivity21",
     {
         {body, "1. 50元寶購買一個計策包，並轉動一次轉盤，停在哪一格，就得到那一格的道具。"},
         {body, "2. 活動一開始就送一次免費機會，之後每天5點再送一次。"},
         {body, "3. 每天最多轉50次。轉得越多，累計獎勵越多。"},
     }},
    {"BlackMarket",
     {
         {body, "1. 每次進貨，新貨擺在左上第一格，舊貨依序後退，填進空格。沒有空格時，右下最後一件就下架了。"},
         {body, "2. 貨架上偶爾會有奇物。買件禮物送給老闆娘，好感達到500，她會請您進內屋。"},
         {body, "3. 內屋只賣珍寶。離開之後，好感要重新累積到500，超出的部分會留著。"},
     }},
    {"DlgBag",
     {
         {body, "1. 官職到達縣長後，與盟友一起統一得1個寶箱，獨自統一得2個。"},
         {body, "2. 每擊敗2位玩家，也能得1個較小的寶箱。"},
         {body, "3. 官職越高、連勝越多，寶箱越好。"},
         {body, "4. 開箱需要時間，一次只開一個。"},
         {body, "5. 寶箱按順序計時。長按拖動可以調換順序，已經過的時間不會白費。"},
     }},
};
}  // namespace

RteList helpPage(const std::string& topic) {
    RteList page;
    const auto found = pages.find(topic);
    if (found == pages.end()) return page;
    constexpr float gap = 12;
    for (const auto& line : found->second) {
        if (standsApart(line) && !page.empty()) page.push_back({" \n", gap});
        page.push_back({TEXT(line.text) + "\n", line.style.size, line.style.color});
    }
    page.back().text.pop_back();  // or its dialog would have an empty line at the end
    return page;
}
