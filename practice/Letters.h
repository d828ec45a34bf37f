#pragma once
#include "Player.h"
#include "game/store/records/mails.h"
#include "tables/Award.h"
#include "tables/Table.h"

namespace practice {
// What a player has in the mail.
struct Letters {
    Table<&MailRecord::mid> all;
    RECORD(all)
};

// What the server has to say by mail, with the awards that lie in it.
void write(Player& to, const std::string& title, const std::string& content, const Awards& awards, int type = 0);
}  // namespace practice
