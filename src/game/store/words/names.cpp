#include "names.h"

#include "core/text.h"
#include "game/store/Cities.h"
#include "tables/cities.h"

std::string cityName(int cid) {
    const auto* city = the<Cities>().getCfgCityInfoByCid(cid);
    return city ? city->name : "";
}

std::string garrisonName(int cid) { return TEXT("{1}守軍", cityName(cid)); }
