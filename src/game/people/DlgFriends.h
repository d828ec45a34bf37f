#pragma once
#include "Conversation.h"
#include "Mailbox.h"
#include "PersonMenu.h"
#include "game/scene/Dlg.h"
#include "game/scene/wishes.h"
#include "game/store/records/friends.h"

// The player's contacts, in channels: recent ones, friends, letters, and the black list. The store's `Friends` keeps
// them, whether this is open or not.
class DlgFriends : public Dlg {
public:
    enum Channel { recent = 1, friends, mail, black };

    DlgFriends() : Dlg("DlgFriends.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;
    void onClose() override;
    void clear() override;

    void channelToList(Channel next, int64_t wanted = 0);  // shows this person, or else the first one
    Channel shownChannel() const { return channel; }
    const FriendRecord* selected() const { return find(uid); }
    static void watch(WatchBattle battle);

private:
    void showMainListUI(Channel next);
    void drawTabs() const;
    void follow();

    const FriendRecord* find(int64_t wanted) const;
    void select(int64_t wanted);
    void bringIntoSight() const;
    int invitations() const;
    void drawRows();
    void drawRow(const Ui& row, int64_t who);
    void unblack(int64_t who);
    void drawRequest() const;
    void refuseRequest();

    Channel channel = recent;
    std::vector<int64_t> listed;  // as they stand there
    int64_t uid = 0;              // the chosen one
    Conversation conversation{*this};
    Mailbox mailbox{*this};
    PersonMenu menu{*this};
};
