#include "practice/Belongings.h"
#include "practice/Letters.h"
#include "practice/World.h"
#include "practice/call.h"

namespace practice {
void write(Player& to, const std::string& title, const std::string& content, const Awards& awards) {
    MailRecord letter = {.mid = to.world.newId(), .title = title, .content = content, .sendTs = to.world.now()};
    for (const auto& [itemid, amount] : awards)
        letter.attach += (letter.attach.empty() ? "" : ";") + std::to_string(itemid) + "," + std::to_string(amount);
    to.the<Letters>().all.add(letter);
    to.push("Role@newMail", letter);
}

CALL(Mail, receive, Player& me) { return me.the<Letters>().all; }

CALL(Mail, read, Player& me, std::vector<int64_t> ids) {
    for (const auto id : ids)
        if (auto* letter = me.the<Letters>().all.find(id)) letter->receviceTs = me.world.now();
    return {};
}

CALL(Mail, achieve, Player& me, int64_t id) {
    auto* letter = me.the<Letters>().all.find(id);
    if (!letter || letter->fetchTs || letter->attach.empty()) refuse("沒有可領取的獎勵");
    letter->fetchTs = me.world.now();
    return grant(me, from<Awards>(letter->attach));
}
}  // namespace practice
