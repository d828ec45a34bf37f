#pragma once
#include "MainView.h"
#include "lobby/Advisor.h"
#include "lobby/ChatStrip.h"
#include "lobby/Contest.h"
#include "lobby/EventRow.h"
#include "lobby/RedDots.h"
#include "lobby/Rooms.h"
#include "lobby/Weekend.h"

// The lobby, where the player is at home between the rooms. Its parts each care for one corner of the screen.
class ViewContinue : public MainView {
public:
    void onCreate() override;
    void onShow(int platformChange);  // 1: a move to another client is offered, 2: it is required
    void onBtnClick(Widget& button) override;

    void showRooms(bool choosing = true);  // else the advisor and the way to them

    // An answer that comes after the lobby has closed is forgotten.
    using View::whileShown;
    void ask(const Json& call, std::function<void(const Json& reply)> next, Act refused = {}) const;

    Rooms rooms{*this};
    Contest contest{*this};
    Weekend weekend{*this};
    EventRow events{*this};
    RedDots dots{*this};
    Advisor advisor{*this};
    ChatStrip chat;

    void updateUserInfo() override;
    void syncUinfo() override;
    void setVipBtn() override;
    void refreshHead() override;
    void refreshImg() override { refreshHead(); }
    void refreshAreaAct() override { events.showOffer(); }
    void refreshTavernTip() override { events.askTavern(); }

    void refreshShopTip(const Json& shop) override { dots.refreshShop(shop); }
    void refreshTacticsTip(const Json& tactics) override { dots.refreshTactics(tactics); }
    void refreshRecruitTip(const Json& recruit) override { dots.refreshRecruit(recruit); }
    void refreshBagTip(const Json& chests) override { dots.refreshBag(chests); }
    void refreshTacticsAwardTip(bool fetched) override { dots.refreshOfficeAwards(fetched); }
    void refreshFriendTip() override;
    void onGetTeamAlly() override { dots.refreshTeam(); }
    void showCsNotice(const Json& service) override;
    void setAchievementTip() override { dots.light("btn_task_achieve"); }
    void onGetNewPush() override { dots.light("btn_activity"); }
    void onFinishOneCharge() override { dots.light("btn_onecharge"); }
    void NeedrefreshTacticsAwardTip(bool waits) override { dots.tacticsWait(waits); }
    void onGetApply() override { dots.applicationCame(); }
    void onGetemploy() override { dots.offerCame(); }

    void showRichTextMsg(const Ref<Node>& line, Size) override { chat.add(line); }
    void SelectChangeRoom(const Json& assignment) override;

private:
    void askCountry();
};
