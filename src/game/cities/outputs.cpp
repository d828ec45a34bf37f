#include "outputs.h"

#include "core/text.h"
#include "game/store/records/buildings.h"

std::string outputOf(int bid, int speed) {
    switch (BuildingRecord{.bid = bid}.kind()) {
        case 0:
            return TEXT("每小時生產{1}城池預備役，升級後可提升城牆的攻擊與防禦", speed / 10.);
        case BuildingRecord::residence:
            return TEXT("每小時生產{1}城池預備役，預備役就是武將可攜帶的士兵", speed / 10.);
        case BuildingRecord::market:
            return TEXT("每小時生產{1}銅錢，銅錢可用於建造和升級建築", speed);
        default:
            return TEXT("每小時生產{1}糧食，行軍出征和偵查會消耗大量糧食", speed);
    }
}
