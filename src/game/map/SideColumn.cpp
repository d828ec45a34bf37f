#include "SideColumn.h"

void SideColumn::create(Node& on) {
    loadLayout();
    view->setSize(on.size());
    view->layOut();
    on.add(view);
    members.create();
    tasks.create();
    luoyang.create();
    armies.create();
}
