#include <algorithm>

#include "game/store/records/lords.h"
#include "practice/Army.h"
#include "practice/Belongings.h"
#include "practice/Dice.h"
#include "practice/RoomLog.h"
#include "practice/RoomMap.h"
#include "practice/World.h"
#include "practice/call.h"
#include "practice/languages.h"
#include "practice/players.h"
#include "practice/rivals/answers.h"
#include "practice/rivals/names.h"
#include "practice/rivals/words.h"
#include "practice/rules/Match.h"
#include "practice/rules/chat.h"
#include "practice/rules/countries.h"
#include "practice/rules/friends.h"
#include "practice/rules/tutorial.h"
#include "practice/trade.h"

namespace practice {
namespace {
void check(const std::string& words) {
    constexpr int longest = 80;
    if (words.find_first_not_of(' ') == words.npos) refuse("聊天內容不能為空");
    if (utf8len(words) > longest) refuse("您的發言過長");
}
}  // namespace

// ---- Speaking

CALL(Chat, areaChat, Player& me, std::string text) {
    check(text);
    sayToAll(me, text);
    answerInLobby(me, text);
    return {};
}

CALL(Chat, roomChat, Player& me, std::string text) {
    check(text);
    const auto own = me.role().rid;
    if (!own || seenBy(me).rid != own) refuse("您不在戰局中");  // those who only look on are silent
    sayInRoom(me, text);
    answerInRoom(me, text);
    return {};
}

CALL(Chat, countryChat, Player& me, std::string text) {
    check(text);
    sayInCountry(me, text);
    answerInCountry(me, text);
    return {};
}

CALL(Chat, friendChat, Player& me, int64_t uid, std::string text) {
    check(text);
    auto& other = me.world.player(uid);
    if (has(other.the<Befriended>().barred, me.uid)) refuse("對方不接受您的訊息");
    sayTo(me, other, text);
    answerAlone(me, other, text);
    return {};
}

CALL(Chat, translate, Player&, std::string text, std::string language) {
    const auto found = lookUp(text, language);
    if (!found) refuse("這句話翻譯不了");
    return {{"translate", found->translate}, {"source", found->source}};
}

// ---- What was said

CALL(Chat, getAreaOfflineMsg, Player& me) { return heardBy(me, me.world.the<Said>()); }
CALL(Chat, getRoomOfflineMsg, Player& me) { return heardBy(me, seenBy(me).the<Said>()); }
CALL(Chat, getCountryOfflineMsg, Player& me) {
    const auto* realm = realmOf(me);
    return realm ? heardBy(me, realm->said) : Json::array();
}
CALL(Chat, getOfflineMsg, Player& me) { return heardBy(me, std::exchange(me.the<Said>(), {})); }
CALL(Chat, getFriendMsg, Player& me, int64_t uid, int /*page*/) { return conversation(me, me.world.player(uid)); }

namespace {
// A client works out by itself how long a march lasts, as on a real server, and can't be told otherwise.
void tellPace(Player& lord) {
    constexpr int64_t tenMinutes = 600;
    const auto seconds = lasting(roomOf(lord), tenMinutes);
    if (seconds == tenMinutes) return;
    const auto text = translated("此局時間過得快：標示10分鐘的行軍，{1}秒就到。", languageOf(lord));
    lord.push("Chat@system", fill(text, {std::to_string(seconds)}));
}
}  // namespace

// The events travel as texts, so their names are translated here. A camp's end is told like a lord's.
CALL(Chat, getSystemchatLog, Player& me) {
    if (me.role().rid && !isTutorial(roomOf(me))) tellPace(me);  // there he is led from one deed to the next
    auto events = seenBy(me).the<RoomLog>().events;
    for (auto& event : events) {
        if (event.direct == "Map@campOver") event.direct = "Map@gameOver";
        auto told = parseJson(event.msg);
        readNames(told, languageOf(me));
        event.msg = told.dump();
    }
    return events;
}

// ---- What the player's messages wear

CALL(Chat, getChatSetting, Player& me) { return me.the<ChatDress>(); }

CALL(Chat, setShowOffice, Player& me, int title) {
    if (title < 0 || title > 2) refuse("目前無法這麼做");
    me.the<ChatDress>().showOffice = me.role().showOffice = title;
    return {};
}

namespace {
constexpr int mostFrames = 5;

// Until when he may speak in it: below 0 for ever, 0 not at all. Some are goods, two come with a membership.
int64_t wornUntil(Player& me, int frame) {
    constexpr int ordinaryCard = 101, supremeCard = 102, ofOrdinary = 2, ofSupreme = 5;
    const auto& won = me.the<WonBubbles>().frames;
    if (frame == 1 || std::ranges::find(won, frame) != won.end()) return -1;
    const auto* card = me.the<Belongings>().cards.find(frame == ofOrdinary  ? ordinaryCard
                                                       : frame == ofSupreme ? supremeCard
                                                                            : 0);
    return card ? card->endTs : 0;
}
}  // namespace

CALL(Chat, getFrame, Player& me) {
    auto frames = Json::array();
    for (int frame = 1; frame <= mostFrames; ++frame)
        if (const auto ets = wornUntil(me, frame)) frames.push_back({{"frame", frame}, {"ets", ets}});
    return frames;
}

CALL(Chat, setFrame, Player& me, int frame) {
    const auto ets = frame < 1 || frame > mostFrames ? 0 : wornUntil(me, frame);
    if (ets >= 0 && ets < me.world.now()) refuse("您沒有這個氣泡");
    me.the<ChatDress>().frame = frame;
    return {};
}

// ---- Somebody to hear from when one plays alone

namespace {
Player& companionOf(World& world) {
    auto& player = world.players.try_emplace(companion, world, companion).first->second;
    if (!player.the<Army>().generals.size()) {
        player.role() = {.uid = companion, .uname = "子敬", .level = 22, .force = 2, .office = 5};
        endow(player);
    }
    return player;
}

// The companion speaks up first, then lords of all countries, too. Nobody talks to himself.
Player& speaksNext(World& world) {
    auto& known = companionOf(world);
    const auto& said = world.the<Said>().messages;
    if (said.empty()) return known;
    std::vector<Player*> lords = {&known};
    for (auto& [id, realm] : realmsOf(world)) std::ranges::copy(lordsOf(world, realm), std::back_inserter(lords));
    std::erase_if(lords, [&](const Player* lord) { return !isRival(lord->uid) || lord->uid == said.back().uid; });
    return *world.the<Dice>().any(lords);
}
}  // namespace

EACH_SECOND(Chat, lordsTalkInLobby) {
    constexpr int64_t pause = 180;
    if (!world.the<Said>().messages.empty() && world.now() % pause) return;
    sayToAll(speaksNext(world), wordsOn(Topic::lobby, world.the<Dice>(), world.the<Said>()));
}
}  // namespace practice
