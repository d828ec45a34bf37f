#include "showGains.h"

#include <random>

#include "DlgGains.h"
#include "contracts.h"
#include "core/toast.h"
#include "game/scene/SceneMain.h"
#include "game/scene/rewards.h"
#include "game/store/config/ConfigData.h"
#include "game/store/records/itemClass.h"

namespace {
std::string inTenThousands(int64_t amount) {
    constexpr int64_t wan = 10'000;
    return amount < wan ? std::to_string(amount) : TEXT("{1}萬", double(amount) / double(wan));
}

const char* anyOf(const std::vector<const char*>& words) {
    static std::minstd_rand dice{std::random_device()()};
    return words[dice() % words.size()];
}

void tellOfWindfall(const CfgItem& contract, int64_t used, const Rewards& rewards) {
    const auto silver = inTenThousands(contract.itemnum * used);
    const int brought = rewards.front().itemid;
    the<SceneMain>().showQuestion(
        {.title = contract.name,
         .text = TEXT("{1}{2}銀兩", TEXT(anyOf(windfalls(contract.id))), silver),
         .yes = [silver, brought] { showTextTip(TEXT("獲得{1}個{2}", silver, itemName(brought))); },
         .onlyYes = true});
}
}  // namespace

void showGains(int itemid, int64_t used, const Rewards& rewards) {
    const auto& item = *the<ConfigData>().data.cfg_item.find(itemid);
    const auto gains = takeOver(rewards);
    if (!windfalls(itemid).empty()) return tellOfWindfall(item, used, rewards);
    const bool isPack = itemid == Item::meritBox || itemid == Item::tacticPack;
    if (used > 1 && isPack && !gains.empty()) return the<SceneMain>().showDialog<DlgGains>(item.name, gains);
    showRichtextTip(inWords(gains));
}
