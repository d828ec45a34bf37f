#pragma once
#include "game/scene/Dlg.h"

struct RecruitLogEntry {
    int type = 0;                // 1 with recruit orders, 2 with gold
    std::vector<int> gid, soul;  // new generals, and those who brought their souls
    int64_t ts = 0;
    int heavy = 0;  // the quality of the one who was sure to come
    RECORD(type, gid, soul, ts, heavy)
};

// The player's latest recruits.
class DlgRecruitRecord : public Dlg {
public:
    DlgRecruitRecord() : Dlg("DlgRecruitRecord.csb") {}
    void onShow(const std::vector<RecruitLogEntry>& log);
};
