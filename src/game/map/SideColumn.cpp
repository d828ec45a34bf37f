#include "SideColumn.h"

void SideColumn::create(Node& on) {
    loadLayout("SideColumn.csb", false);
    view->setSize(on.size());
    view->layOut();
    on.add(view);
    members.create(*this);
    tasks.create(*this);
    luoyang.create(*this);
    armies.create(*this);
}
