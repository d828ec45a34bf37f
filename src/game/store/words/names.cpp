#include "names.h"

#include "core/text.h"
#include "game/store/Cities.h"
#include "game/store/config/ConfigData.h"

// A battle may be told of that was fought on the other map.
std::string cityName(int cid) {
    const auto& data = the<ConfigData>().data;
    for (const auto* city :
         {the<Cities>().getCfgCityInfoByCid(cid), data.cfg_city.find(cid), data.cfg_luoyang_city.find(cid)})
        if (city) return city->name;
    return "";
}

std::string garrisonName(int cid) { return TEXT("{1}守軍", cityName(cid)); }
