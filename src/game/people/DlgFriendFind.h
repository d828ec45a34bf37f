#pragma once
#include "game/scene/Dlg.h"

// Finds players by name: a friend leads to his conversation, anybody else is asked for friendship.
class DlgFriendFind : public Dlg {
public:
    DlgFriendFind() : Dlg("DlgFriendFind.csb") {}
    void onCreate() override;
    void onShow();
    void draw() override;

private:
    struct Found {
        int64_t uid = 0;
        std::string uname;
        int force = 1;
        RECORD(uid, uname, force)
    };
    void find();
    void choose(const Found& player);

    std::vector<Found> found;
};
