#include "myEnd.h"

#include "experience.h"
#include "game/store/Lords.h"
#include "game/store/RoleState.h"
#include "game/store/config/ConfigData.h"
#include "game/store/formulas/tutorialRoom.h"
#include "game/store/tutorial.h"

const RoomRole* myEnd() {
    const auto& user = the<RoleState>();
    if (user.in_watch) return nullptr;
    return user.inCampMode() ? &the<Lords>().MyCampForEnd : the<Lords>().rolesInfo.find(user.uinfo.uid);
}

bool hasWon(const RoomRole& end) { return end.state == Ending::won || end.state == Ending::wonWithAlly; }

// The match may also end by its time limit.
bool inTutorial() {
    const auto* end = myEnd();
    return isGuideRoom() && the<RoleState>().uinfo.guideStep < tutorialRoom::lastGuide &&
           !(end && end->state == Ending::timeOver);
}

// The table of lords still has the office that he had in this match. Camps raise nobody.
bool hasRisen(const RoomRole& end) {
    const auto& user = the<RoleState>();
    const auto& data = the<ConfigData>().data;
    if (user.inCampMode() || end.office >= user.uinfo.office) return false;
    const auto* before = data.cfg_office.find(end.office);
    const auto* highest = before ? data.cfg_role.find(before->limitLevel) : nullptr;
    const auto* level = data.cfg_role.find(end.level);
    const int exp = user.uinfo.exp;
    const bool wasFull = highest && exp >= highest->maxexp;
    const bool fits = level && exp >= level->allexp && exp < level->maxexp;
    return experienceOf(end).learned.value_or(0) > 0 || !wasFull || !fits;
}

int sceneAfter(const RoomRole& end, const RoleRecord& player) {
    enum { byVictories = 1, byScene = 3 };
    const auto& chapters = the<ConfigData>().data.cfg_achievement_chapter;
    if (!hasWon(end)) return 0;
    const auto* scene = chapters.find(byVictories, player.winTimes);
    if (!scene) scene = chapters.find(byScene, player.chapter);
    return scene ? scene->id : 0;
}
