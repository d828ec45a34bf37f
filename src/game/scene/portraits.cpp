#include "portraits.h"

#include <algorithm>

#include "engine/Picture.h"
#include "game/store/Generals.h"
#include "game/store/config/ConfigData.h"

CardPictures picturesOf(const GeneralRecord& general) {
    constexpr int byQuality = 1001, promoted = 1138, awake = 1174;
    const auto* row = the<ConfigData>().data.cfg_general.find(general.gid);
    if (!row) return {};
    const bool awakened = general.showMe == 1, ablaze = awakened && row->awakenCard;
    const auto quality = "icon_" + std::to_string(byQuality + row->quality);
    return {.back = ablaze ? "awaken_b/flames.jpg" : quality + "_1.png",
            .portrait = (ablaze ? "general_awaken/" : "general/") + row->card + ".png",
            .frame = general.upAdd > 0 ? "icon_" + std::to_string(promoted) + ".png"
                     : awakened        ? "icon_" + std::to_string(awake) + ".png"
                                       : quality + ".png"};
}

void readPortraits(const std::vector<int>& gids, int around) {
    constexpr int twoLines = 14;
    const auto& own = the<Generals>().generalsInfo;
    const int last = std::min(int(gids.size()), around + twoLines + 1);
    for (int i = std::max(0, around - twoLines); i < last; ++i) {
        const auto* general = own.find(gids[size_t(i)]);
        const auto card = picturesOf(general ? *general : GeneralRecord{.gid = gids[size_t(i)]});
        for (const auto* picture : {&card.back, &card.portrait, &card.frame}) Picture::expect(*picture);
    }
}
