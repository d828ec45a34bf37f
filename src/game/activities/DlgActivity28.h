#pragma once
#include "game/scene/Dlg.h"
#include "game/scene/rewards.h"

// Three generals sit in the tavern. Each toast makes one of them fonder of the player and brings a present. One who is
// fond enough can be recruited, and then the others leave.
class DlgActivity28 : public Dlg {
public:
    DlgActivity28() : Dlg("DlgActivity28.csb") {}
    static void open(const Screen& view);

    void onCreate() override;
    void onShow();
    void draw() override;
    void onClose() override;

private:
    void refresh();
    void drawTime();
    void drawGuest(int place);
    Ui guest(int place) const { return Ui(ui["guest" + std::to_string(place)]); }

    void drink(int place);
    void take(const Rewards& rewards);
    void fly(int place, const RewardRecord& present);
    void land();
    void recruit(int place);

    Ref<Node> present;              // on its way to the bag
    std::vector<RteList> toBeTold;  // once it is there
};
