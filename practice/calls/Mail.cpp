#include "game/store/records/lords.h"
#include "practice/Letters.h"
#include "practice/World.h"
#include "practice/asText.h"
#include "practice/call.h"
#include "practice/languages.h"
#include "practice/trade.h"

namespace practice {
namespace {
MailRecord& letterOf(Player& me, int64_t mid) {
    auto* letter = me.the<Letters>().all.find(mid);
    if (!letter) refuse("郵件不存在");
    return *letter;
}
}  // namespace

void write(Player& to, const std::string& title, const std::string& content, const Awards& awards, int type) {
    MailRecord letter = {.mid = to.world.newId(), .title = title, .content = content, .sendTs = to.world.now()};
    letter.attach = asText(awards);
    letter.type = type;
    letter.ruiser.uid = to.uid;
    to.the<Letters>().all.add(letter);
    to.push("Role@newMail", letter);
}

// The latest first, and in the player's language.
CALL(Mail, receive, Player& me) {
    std::vector<MailRecord> letters;
    for (auto [mid, letter] : me.the<Letters>().all) {
        letter.title = translated(letter.title, languageOf(me));
        letter.content = translated(letter.content, languageOf(me));
        letter.ruiser.uname = me.role().uname;
        letters.insert(letters.begin(), letter);
    }
    return letters;
}

CALL(Mail, read, Player& me, std::vector<int64_t> mids) {
    for (const auto mid : mids) letterOf(me, mid).receviceTs = me.world.now();
    return {};
}

CALL(Mail, achieve, Player& me, int64_t mid) {
    auto& letter = letterOf(me, mid);
    if (!letter.holdsGifts()) refuse("沒有可領取的獎勵");
    letter.fetchTs = me.world.now();
    return grant(me, letter.gifts());
}

CALL(Mail, remove, Player& me, std::vector<int64_t> mids) {
    for (const auto mid : mids)
        if (letterOf(me, mid).holdsGifts()) refuse("請先領取郵件中的物品");
    for (const auto mid : mids) me.the<Letters>().all.erase(mid);
    return {};
}

CALL(Mail, clear, Player& me, int64_t /*chosen*/) {
    for (const auto& [mid, letter] : Table(me.the<Letters>().all))
        if (!letter.holdsGifts()) me.the<Letters>().all.erase(mid);
    return {};
}
}  // namespace practice
