#include "ActivityBase.h"

namespace {
// Tells what is different at New Year.
struct DlgActivity12 : ActivityBase {
    DlgActivity12() : ActivityBase("DlgActivity12.csb") {}
    void draw() override {}
};
const ActivityPage<DlgActivity12> page(ActivityId::newYear);
}  // namespace
