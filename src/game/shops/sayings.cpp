#include "sayings.h"

namespace {
constexpr const char* greetingsOfXiaoyu[] = {
    "呀，主公！等等，先讓小玉把糕嚥下去。",
    "本店除了兵器，也賣契約。刀會生鏽，契約會生錢。",
    "架上沒有合意的？按一下補貨，小玉再去翻箱底。",
    "主公來看刀，還是來看小玉？刀有標價，小玉可沒有。",
};

constexpr const char* talkOfXiaoyu[] = {
    // Whom she hardly knows
    "布莊、鹽場、錢莊的契約都有。您蓋個印，銀子自己走進門。",
    "沒有看上的？那就補貨。小玉要是鑽進庫房沒出來，記得喊一聲。",
    "每補一次貨，小玉就多懂主公一點。搬箱子最適合聊天了。",
    "好東西都壓在箱底，只給熟客看。主公再熟一點點就好。",
    "主公一進門，店裡就亮了。小玉把燈吹了，省油。",
    "小玉天天練習說「歡迎光臨」，一見主公，就忘了。",
    "主公慢走。……再慢一點也可以。",

    // Guests
    "張將軍又來賒帳，押了一根丈八蛇矛。正好，小玉缺一根曬衣竿。",
    "孔明先生買東西從不還價，只是搖扇子。搖到小玉著涼，就便宜他了。",
    "關將軍試刀，劈了小玉的門楣，紅著臉賠了錢。後來才知道，他平常就那麼紅。",
    "呂將軍問小玉收不收義子。小玉說，本店只收銀兩。",
    "算盤少了一顆珠子。小玉想起來了，前天那顆糖特別硬。",
    "軍師說兵不厭詐。做生意可不行，所以他去打仗，小玉看店。",
    "昨天有位老兵來賣刀鞘，說刀留在戰場了。小玉多給了他一碗麵。",
    "主公慢走。……再慢一點也可以。",
    "曹丞相的人來買梅子。小玉說沒有，他說沒關係，說有就行。",
    "主公一進門，店裡就亮了。小玉把燈吹了，省油。",
    "小玉天天練習說「歡迎光臨」，一見主公，就忘了。",

    // Friends
    "店裡什麼兵器都有，就是不打鐵。灶火還好，大火，小玉從小就怕。",
    "手上這道疤，不記得是怎麼來的。夢裡總有一只燈籠。",
    "貂蟬姊姊來買鏡子，照了很久。她說，想找找沒打仗以前的自己。",
    "蒸糕的時候，小玉總會多留一塊。留給誰，想不起來了。",
    "打勝仗，店裡生意好；打敗仗，生意更好。可是小玉還是想看您贏。",
    "趙將軍來問，盔甲有沒有嬰兒穿的。從長坂坡回來以後，他老是問。",

    // One friend
    "這把銀鎖不賣。上面刻的字不是小玉的名字，可是戴著就不怕黑。",
    "等天下太平，沒人買刀了，這裡就改賣糕餅。招牌留給主公題字。",
    "進貨簿背面，記著您每次出征的日子。平安回來，小玉就打個勾。",
    "別的客人，小玉看他買什麼。主公來，小玉先看您瘦了沒有。",
    "小玉在存錢，想買一間有兩扇窗的小屋。一扇看桃花，一扇看您回來。",
    "小玉賣過幾千把刀。最想賣的，是最後一把。",
};

constexpr const char* greetingsInTheDark[] = {
    "您今天沒來過，我今天沒開門。好了，想買什麼？",
    "貨不問來路，客不問去處。銀子嘛，倒要問問成色。",
    "進門請低頭。上一位抬著頭進來的，是官差。",
};

constexpr const char* talkInTheDark[] = {
    // Her trade
    "消息有三種：真的，假的，賣給您的。",
    "有人出重金買您的行軍圖。我沒賣。……價錢還在談。",
    "我從不騙熟客。生客嘛，騙一次就熟了。",
    "官府每個月來抄一次店，每次都買齊了才走。",

    // Herself
    "這根煙桿跟了我三十年，比三任相公都耐用。",
    "商店那丫頭笑一笑就能賣刀。我一笑，客人先摸錢袋。",
    "盯著我看？看不收錢。聽故事，是另外的價錢。",
    "良心這東西最缺貨。上回到了一點，我自己留下了。",
};

constexpr const char* lastWords[] = {
    "好眼力。這句不收錢。",
    "貨是真的，來歷是編的。您比較喜歡哪個？",
    "出了這道門，您沒看過，我沒賣過。",
};

constexpr const char* newGoods[] = {
    "九十六元寶，買我搬一下午的箱子。您真會疼人。",
    "後巷剛到一車貨，車軸還是燙的。",
    "全換新的了。舊的去了哪裡，您別問，我也別說。",
};

constexpr landlady::Gift gifts[] = {
    // Silk
    {"這身衣裳也舊了。聽說錦江的水洗過的料子，會發光。", "俗氣。……哎，誰說要還您了？放手。"},
    // Rouge
    {"都說我氣色不好。長安的姑娘出門前，臉上抹的是什麼？", "我又不缺這個。……您明天再來，看看我的氣色。"},
    // A hairpin of jade
    {"風大，頭髮老是散。藍田的石頭，不知道壓不壓得住。", "小聲點，別讓夥計聽見。……好看嗎？"},
    // A zither
    {"手指一閒下來，就會想從前。從前它們有七根弦可忙。", "多少年沒碰過弦了。坐下，這一曲不賣，只送。"},
    // A pearl that shines at night
    {"黑市不點燈，帳都是摸黑記的。南海有樣東西，不燒油也會亮。", "原來您長這個樣子。早知道，我早就點燈了。"},
};
}  // namespace

const Sayings shopkeeper::greetings = greetingsOfXiaoyu;

Sayings shopkeeper::talk(int intimacy) {
    constexpr size_t strangers = 7, guests = 18, friends = 24;
    const Sayings all = talkOfXiaoyu;
    if (intimacy <= 10) return all.first(strangers);
    return all.first(intimacy <= 15 ? guests : intimacy <= 20 ? friends : all.size()).subspan(strangers);
}

const Sayings landlady::greetings = greetingsInTheDark;
const Sayings landlady::talk = talkInTheDark;
const Sayings landlady::farewells = lastWords;
const Sayings landlady::restocked = newGoods;
const std::span<const landlady::Gift> landlady::favourites = gifts;
const char* const landlady::thanks = "無事獻殷勤……算了，東西留下，您也坐。";
const char* const landlady::invitation = "外頭那些話，是說給客人聽的。裡頭請，茶是熱的。";
