#include "game/connection/push.h"
#include "game/store/Offers.h"
#include "game/store/news.h"

PUSH(AreaAct, finish, const AreaAct& finished) {
    for (auto& offer : the<Offers>().AreaActInfo)
        if (offer.actId == finished.actId) offer.finishTs = finished.finishTs;
    tell(OffersChanged{});
}
