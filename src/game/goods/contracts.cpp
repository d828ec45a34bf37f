#include "contracts.h"

namespace {
constexpr struct {
    int contract;
    const char* words;
} windfallsOfAll[] = {
    {201, "布莊換季清倉，掌櫃連身上的袍子也賣了，進帳"},
    {201, "三位新娘撞了花色，嫁衣全部重做，淨賺"},
    {202, "張將軍還了一成的酒帳，就有"},
    {202, "說書先生停在緊要關頭，滿堂只好再叫一輪酒，多收"},
    {202, "有位公子以詩抵酒錢，掌櫃轉手把詩賣了"},
    {203, "孔明先生熬夜觀星，喝空半座茶倉，結清"},
    {203, "茶葉換了駱駝，駱駝又換了"},
    {204, "新來的縣吏把鹽當成雪掃了，照價賠償"},
    {204, "連出七天大太陽，鹽堆得比城牆高，賣得"},
    {204, "曹營的廚子打翻鹽罐，連夜派人來補，付了"},
    {205, "的盧沒人敢騎，卻人人想看，光門票就收了"},
    {205, "西涼客人騎上去就不肯下來，只好連馬帶鞍付了"},
    {205, "馬場的老馬跑贏了全縣的新馬，贏得彩金"},
    {205, "前線連夜調走三百匹戰馬，軍需官付了"},
    {205, "有人租馬私奔，岳父追來，先付清了租金"},
    {206, "有人來借錢，看完利息改成存錢，本月進帳"},
    {206, "老鼠咬穿錢庫的牆，牆裡掉出前朝私藏的"},
    {206, "年底盤帳，算盤打到冒煙，利息共計"},
};
}  // namespace

std::vector<const char*> windfalls(int contract) {
    std::vector<const char*> found;
    for (const auto& windfall : windfallsOfAll)
        if (windfall.contract == contract) found.push_back(windfall.words);
    return found;
}
