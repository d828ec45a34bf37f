#include "portraits.h"

#include <algorithm>

#include "engine/Picture.h"
#include "game/store/ConfigData.h"
#include "game/store/UserData.h"

std::string portraitOf(const GeneralRecord& general) {
    const auto* row = the<ConfigData>().data.cfg_general.find(general.gid);
    if (!row) return {};
    const bool ablaze = general.showMe == 1 && row->awakenCard;
    return (ablaze ? "general_awaken/" : "general/") + row->card + ".png";
}

void readPortraits(const std::vector<int>& gids, int around) {
    constexpr int twoLines = 14;
    const auto& own = the<UserData>().generalsInfo;
    const int last = std::min(int(gids.size()), around + twoLines + 1);
    for (int i = std::max(0, around - twoLines); i < last; ++i) {
        const auto* general = own.find(gids[size_t(i)]);
        Picture::expect(portraitOf(general ? *general : GeneralRecord{.gid = gids[size_t(i)]}));
    }
}
