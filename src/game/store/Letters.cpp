#include "Letters.h"

#include <algorithm>

#include "Friends.h"
#include "OfPlayer.h"
#include "core/now.h"
#include "core/tell.h"
#include "game/connection/GameSocket.h"
#include "news.h"

static const OfPlayer<Letters> ofPlayer;

const MailRecord* Letters::find(int64_t mid) const {
    const auto found = std::ranges::find(all, mid, &MailRecord::mid);
    return found == all.end() ? nullptr : &*found;
}

bool Letters::hasUnread() const { return std::ranges::count(all, 0, &MailRecord::receviceTs); }

// ---- What the server lists

void Letters::fetch(Act then) {
    outdated = false;
    the<GameSocket>().send(
        {"Mail@receive"},
        [this, then = std::move(then)](const Json& reply) {
            init(reply);
            if (then) then();
            tell(FriendsNews{});
        },
        [this] { outdated = true; });
}

void Letters::init(const Json& reply) {
    auto listed = from<std::vector<MailRecord>>(reply);
    std::erase_if(listed, [this](const MailRecord& letter) { return gone.contains(letter.mid); });
    for (auto& letter : listed)
        if (const auto* known = find(letter.mid)) {
            letter.receviceTs = std::max(letter.receviceTs, known->receviceTs);
            letter.fetchTs = std::max(letter.fetchTs, known->fetchTs);
        }
    all = std::move(listed);
}

void Letters::fetchNew() {
    if (outdated) fetch();
}

void Letters::arrived() {
    outdated = true;
    the<Friends>().remind();
}

// ---- What the player does with them

void Letters::read(int64_t mid) {
    for (auto& letter : all)
        if (letter.mid == mid && !letter.receviceTs) letter.receviceTs = now();
}

void Letters::take(int64_t mid) {
    for (auto& letter : all)
        if (letter.mid == mid) letter.fetchTs = now();
}

void Letters::remove(int64_t mid) {
    removeIf([mid](const MailRecord& letter) { return letter.mid == mid; });
}

void Letters::clear() {
    removeIf([](const MailRecord& letter) { return !letter.holdsGifts(); });
}

void Letters::removeIf(const std::function<bool(const MailRecord&)>& goes) {
    for (const auto& letter : all)
        if (goes(letter)) gone.insert(letter.mid);
    std::erase_if(all, goes);
    tell(FriendsNews{});
}
