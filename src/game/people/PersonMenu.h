#pragma once
#include "core/Ui.h"

class DlgFriends;

// What the player can do with somebody in the friends' dialog, beside his row.
class PersonMenu {
public:
    explicit PersonMenu(DlgFriends& dialog) : dialog(dialog) {}

    void create();
    void open(const Node& beside);
    void close() const;

private:
    void challenge() const;
    void showCard() const;
    void delFriend() const;
    void delChat() const;
    void canonize() const;

    DlgFriends& dialog;
};
