#pragma once
#include "ActivityBase.h"
#include "core/palette.h"

// A page that lists its activity's tiers: what each brings, its state, and the button that fetches it. The page itself
// only draws its head, and the words on a row:
//     struct DlgActivity24 : TierPage {
//         DlgActivity24() : TierPage("DlgActivity24.csb", "DlgActivity24Item.csb") {}
//         void drawHead() override { drawTimeLeft("lb_tsleft"); }
//         void drawRow(const Ui& row, const Tier& tier) override { drawCaption(row, TEXT_RTE(...)); }
//     };
//     static const ActivityPage<DlgActivity24> page(ActivityId::spentByAll);
// A row's layout has `btn_get` and a label for what was fetched, `Text_ok`, its goods `img_item1` and on, and
// `btn_charge` if a tier that isn't reached leads to where gold is bought.
class TierPage : public ActivityBase {
public:
    TierPage(std::string page, std::string row) : ActivityBase(std::move(page)), row(std::move(row)) {}

protected:
    virtual void drawHead() {}  // what stands over the list
    virtual void drawRow(const Ui& row, const Tier& tier) = 0;
    virtual void sort(std::vector<Tier>&) {}  // if the tiers aren't shown in the order of their numbers

    static constexpr Color plain = palette("cream"), reached = palette("green");  // of its words
    static void drawCaption(const Ui& row, const RteList& words);

    void draw() override;

private:
    void drawTier(const Ui& row, const Tier& tier);

    const std::string row;
};
