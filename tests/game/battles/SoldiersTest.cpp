#include "core/UICommon.h"
#include "engine/Armature.h"
#include "game/store/config/ConfigTactics.h"
#include "tests/GameTest.h"

using Soldiers = GameTest;

TEST_F(Soldiers, OfEveryArmCanDoAllThatABattleAsksOfThem) {
    for (int model = 1; model <= 18; ++model) {
        const auto& name = ConfigTactics::ArmModel(model);
        UICommon::addArmyFile(name);
        Armature soldier(name);
        for (const std::string movement : {"stand", "run", "home", "attack", "skill", "hit", "dead"})
            for (const auto* side : {"_u", "_d"}) {
                soldier.play(movement + side);
                EXPECT_GT(soldier.frames(), 0) << name << ' ' << movement << side;
            }
    }
}
