#include "ActivityBase.h"
#include "core/UICommon.h"
#include "game/scene/faces.h"
#include "game/store/records/lords.h"

namespace {
// The player with the most office points, and the time until the ranking closes.
struct DlgActivity18 : ActivityBase {
    DlgActivity18() : ActivityBase("DlgActivity18.csb") {}
    void draw() override {
        const auto leader = from<RoleRecord>(activity->role);
        ui.image("img_head").setPicture(lordFace(leader.force));
        ui.label("Text_name").setText(leader.uname);
        ui.label("Text_officePoint").setText(std::to_string(leader.officePoint));
        UICommon::setUIsleftPos2({&ui["Text_1"], &ui["Text_officePoint"]}, 1);
        drawTimeLeft("lb_time", activity->ets - 1);  // the second that has begun is spent
    }
};
const ActivityPage<DlgActivity18> page(ActivityId::officePoints);
}  // namespace
