#include "Memberships.h"

#include "OfPlayer.h"
#include "core/now.h"
#include "formulas/memberships.h"

static const OfPlayer<Memberships> ofPlayer;

void Memberships::initUserVipInfo(const Json& reply) {
    sellsCards = reply.is_structured();  // an empty list may come as an empty record
    read(reply, VipInfo);
    tell(MembershipChanged{});
}

int Memberships::userIsVip() const {
    const auto has = [this](int vipId) {
        const auto* card = VipInfo.find(vipId);
        return card && runs(*card, now());
    };
    return has(101) + 2 * has(102);
}
