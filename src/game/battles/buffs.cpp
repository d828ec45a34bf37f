#include "buffs.h"

#include "core/modules.h"
#include "game/store/config/ConfigData.h"

const std::string& buffAnimation(int type) {
    static const std::string none;
    const auto& data = the<ConfigData>().data;
    if (const auto* skill = type > 1000 ? data.cfg_awaken_skill.find(type) : nullptr)
        type = skill->buff > 0 ? skill->buff : skill->deBuff;
    const auto* buff = data.cfg_buff.find(type);
    return buff ? buff->buffAnimations : none;
}
