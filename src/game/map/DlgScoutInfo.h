#pragma once
#include "game/scene/Dlg.h"

struct RoomCityRecord;
struct ScoutRecord;

// What scouts have found in a city: its soldiers, and the generals who lead them.
class DlgScoutInfo : public Dlg {
public:
    DlgScoutInfo() : Dlg("DlgScoutInfo.csb") {}
    void onCreate() override;
    void onShow(int cid);

private:
    void setCityInfo(const ScoutRecord& scout, const RoomCityRecord& city) const;
};
