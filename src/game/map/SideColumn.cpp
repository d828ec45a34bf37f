#include "SideColumn.h"

void SideColumn::onCreate() {
    members.create();
    tasks.create();
    luoyang.create();
    armies.create();
}
