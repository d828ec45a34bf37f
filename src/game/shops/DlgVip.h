#pragma once
#include <map>

#include "game/scene/Dlg.h"

struct VipRecord;

// The two memberships: each is for sale, or gives its reward of the day.
class DlgVip : public Dlg {
public:
    void onCreate() override;
    void onShow();
    void awaitCard(int vipId) { paid[vipId] = buyer; }  // it is paid, and comes with a push

private:
    struct Side;
    static const Side sides[];

    void draw();
    void drawPrivileges(const Side& side) const;
    void drawOffer(const Side& side) const;
    void drawCard(const Side& side, const VipRecord& card);
    void countToReset(const Side& side, int64_t reset);

    void press(const Side& side);
    void fetchAward(int vipId);

    int64_t buyer = 0;            // who has ordered last; the store may take longer than he stays
    std::map<int, int64_t> paid;  // which card is on its way to whom
};
