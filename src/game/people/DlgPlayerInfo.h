#pragma once
#include "game/scene/Dlg.h"
#include "game/store/records/LordCard.h"
#include "game/store/records/friends.h"
#include "game/store/records/generals.h"

// Another lord's card: who he is and how far he came. From here the player befriends or bars him. `showLord` opens it.
class DlgPlayerInfo : public Dlg {
public:
    DlgPlayerInfo() : Dlg("DlgPlayerInfo.csb") {}
    void onCreate() override;
    void onShow(int64_t uid, const LordCard& lord, Act closed = {});

private:
    void askGenerals(Act next = {});
    void showGenerals();
    void addFriend();
    void addBlack();
    FriendRecord record() const;

    int64_t uid = 0;
    LordCard lord;
    std::optional<std::vector<GeneralRecord>> generals;  // until they are known there are none
};
