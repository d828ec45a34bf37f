#include "core/text.h"
#include "game/MainView.h"
#include "game/SceneMain.h"
#include "game/UserData.h"
#include "push.h"

// Somebody offers an alliance, or one was concluded.
PUSH(Alliance, applyAlly, const AllianceRecord& alliance) {
    auto& user = the<UserData>();
    user.updateAlliances({alliance});
    user.initAllianceGenerals(true);
    the<SceneMain>().getRequireFile().refreshDiplomacyTip(user.in_alliance);
}

PUSH(Alliance, abolishAlli, const Json&) {
    auto& user = the<UserData>();
    user.uinfo.alliance = 0;
    user.updateAlliances({});
    user.initAllianceGenerals(true);
    auto& scene = the<SceneMain>();
    scene.getRequireFile().refreshDiplomacyTip(false);
    if (!scene.isAsking()) scene.showQuestion({.title = TEXT("提示"), .text = TEXT("您已被盟友毀約"), .onlyYes = true});
}

// A room was found for the player. What is still loading ends first, then the lobby goes there.
PUSH(Alliance, change, const Json& assignment) {
    auto& scene = the<SceneMain>();
    the<UserData>().canIntoRoom = scene.isPlaying() ? Json() : assignment;
    scene.getRequireFile().SelectChangeRoom(assignment);
}

static const PushHandler invitations({"Alliance@applyTeamAlly"}, &MainView::onGetTeamAlly);
