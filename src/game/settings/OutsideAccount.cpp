#include "OutsideAccount.h"

#include "game/platform/Platform.h"

namespace {
constexpr OutsideAccount facebook = {"facebook", "Facebook:已綁定", "Facebook:未綁定", 1152, 1153};
constexpr OutsideAccount google = {"google", "Google Play:已綁定", "Google Play:未綁定", 1154, 1155};
constexpr OutsideAccount gamecenter = {"gamecenter", "Game Center:已綁定", "Game Center:未綁定", 1193, 1194};

struct Bound {
    std::string channel;
    RECORD(channel)
};
}  // namespace

const OutsideAccounts& outsideAccounts() {
    static constexpr OutsideAccounts onIos = {facebook, gamecenter}, elsewhere = {facebook, google};
    return the<Platform>().os == "ios" ? onIos : elsewhere;
}

Channels boundChannels(const Json& reply) {
    Channels channels;
    for (const auto& account : from<std::vector<Bound>>(reply)) channels.insert(account.channel);
    return channels;
}
