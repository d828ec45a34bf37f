#include "game/connection/push.h"
#include "game/store/UserData.h"
#include "game/store/news.h"
#include "game/store/records/topUps.h"

PUSH(AreaAct, finish, const AreaAct& finished) {
    for (auto& offer : the<UserData>().AreaActInfo)
        if (offer.actId == finished.actId) offer.finishTs = finished.finishTs;
    tell(OffersChanged{});
}
