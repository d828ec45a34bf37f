#include "AreaMap.h"

#include "SceneMain.h"

AreaMap& areaMap() {
    auto* map = dynamic_cast<AreaMap*>(the<SceneMain>().layer_area_map);
    return map ? *map : the<AreaMap>();
}
