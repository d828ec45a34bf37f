#pragma once
#include <map>

#include "game/scene/Dlg.h"

struct VipRecord;

// The two memberships: each is for sale, or gives its reward of the day.
class DlgVip : public Dlg {
public:
    DlgVip() : Dlg("DlgVip.csb") {}
    void onCreate() override;
    void onShow() {}
    void draw() override;
    void awaitCard(int vipId);  // the card is paid, and comes with a push

private:
    struct Side;
    static const Side sides[];

    void drawPrivileges(const Side& side) const;
    void drawOffer(const Side& side) const;
    void drawCard(const Side& side, const VipRecord& card);
    bool isAwaited(int vipId) const;

    void press(const Side& side);
    void fetchAward(int vipId);

    // The store may take longer than the player stays, and the server longer than the store.
    struct Order {
        int64_t buyer = 0, awaitedUntil = 0;
    };
    std::map<int, Order> orders;  // the latest of each card
};
