#pragma once
#include "View.h"
#include "core/values.h"

// What the lobby and the room screen both offer, so that pushes and dialogs need not know which one is up.
// One that doesn't take part in something leaves it as it is here.
class MainView : public View {
public:
    void onCreate() override {}

    virtual void updateUserInfo() {}  // the player panel, from the store
    virtual void syncUinfo() {}
    virtual void setVipBtn() {}
    virtual void refreshHead() {}
    virtual void refreshImg() {}

    // Red dots: a record that came with the news, or null to ask the server.
    virtual void refreshShopTip(const Json& /*shop*/ = {}) {}
    virtual void refreshTacticsTip(const Json& /*tactics*/ = {}) {}
    virtual void refreshRecruitTip(const Json& /*recruit*/ = {}) {}
    virtual void refreshBagTip(const Json& /*chests*/ = {}) {}
    virtual void refreshTacticsAwardTip(bool /*fetched*/ = false) {}
    virtual void refreshTavernTip() {}
    virtual void refreshFriendTip() {}
    virtual void refreshBattleTip(bool /*unread*/) {}
    virtual void refreshDiplomacyTip(bool /*offered*/) {}
    virtual void refreshAreaAct() {}
    virtual void onGetRoomChat() {}
    virtual void onGetTeamAlly() {}
    virtual void refreshChargeGift() {}
    virtual void refreshBlackMarket(const Json& /*shop*/) {}
    virtual void showCsNotice(const Json& /*service*/) {}
    virtual void setAchievementTip() {}
    virtual void onGetNewPush() {}
    virtual void onFinishOneCharge() {}
    virtual void NeedrefreshTacticsAwardTip(bool /*waits*/) {}
    virtual void onGetApply() {}
    virtual void onGetemploy() {}

    virtual void showBroadcastMsg(const std::string& /*text*/) {}
    virtual void showRichTextMsg(const Ref<Node>& /*line*/, Size) {}
    virtual void SelectChangeRoom(const Json& /*assignment*/) {}

    virtual void showBattle(int64_t /*battleId*/, int64_t /*syncTime*/, int /*type*/, int /*view*/, int /*sid*/) {}
    virtual void endBattle() {}
};
