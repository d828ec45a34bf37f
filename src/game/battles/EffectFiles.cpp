#include "EffectFiles.h"

#include <algorithm>

#include "core/UICommon.h"
#include "engine/Armature.h"
#include "engine/Sound.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/battleTime.h"

namespace {
std::string soundFile(const std::string& name) { return "sound/" + name + ".mp3"; }
bool isSound(const std::string& file) { return file.ends_with(".mp3"); }
}  // namespace

EffectFiles::EffectFiles(const BattleLog& log)
    : files{"effect/conversion/conversion.ExportJson", "effect/battle2/zhandou.ExportJson",
            "effect/triumph/triumph.ExportJson"} {
    for (const auto* name : {"attack01", "Moralehigh", "Lowmorale", "blasting_gas", "chengqiangshanhong", "yishi_BG",
                             "catapult_stone", "mage_attack", "dust"})
        add(name, false);
    for (const auto* name :
         {"walkup", "walkback", "atkn", "hit", "fall", "archery", "atkw", "stone", "_stone", "adviser", "zdys"})
        files.push_back(soundFile(name));
    for (const auto& [id, buff] : the<ConfigData>().data.cfg_buff)
        if (!buff.buffAnimations.empty()) add(buff.buffAnimations, false);
    for (const auto& round : log.roundInfo)
        for (const auto& order : round) {
            if (!order.fight.atk) continue;
            const auto* skill = getSkillById(order.fight.atk->skill, the<ConfigData>().data);
            if (skill && skill->deEffectId > 0) add(std::to_string(skill->deEffectId), true);
            if (skill && skill->effectId > 0) add(std::to_string(skill->effectId), true);
        }
    std::sort(files.begin(), files.end());
    files.erase(std::unique(files.begin(), files.end()), files.end());
}

EffectFiles::~EffectFiles() {
    for (const auto& file : files) isSound(file) ? Sound::unloadEffect(file) : Armature::unloadFile(file);
    UICommon::removeArmyFile();
}

void EffectFiles::add(const std::string& effect, bool sounds) {
    files.push_back("skills/" + effect + "/" + effect + ".ExportJson");
    if (sounds) files.push_back(soundFile(effect));
}

void EffectFiles::load(size_t number) const {
    const auto& file = files[number];
    isSound(file) ? Sound::preloadEffect(file) : Armature::loadFile(file);
}
