#include "Kept.h"

#include <boost/core/demangle.hpp>
#include <stdexcept>

#include "Army.h"
#include "Belongings.h"
#include "RoomMap.h"
#include "RoomPurse.h"
#include "game/store/records/GovernmentEvent.h"
#include "rules/Census.h"
#include "rules/Match.h"

namespace practice {
template Army& Kept::the();
template Belongings& Kept::the();
template RoomMap& Kept::the();
template RoomPurse& Kept::the();
template Census& Kept::the();
template Match& Kept::the();

std::string Kept::nameOf(const std::type_info& record) {
    const auto full = boost::core::demangle(record.name());
    return full.substr(full.rfind(':') + 1);
}

Kept::Place& Kept::placeOf(const std::string& name) {
    auto& place = places[name];
    if (place.kind && place.kind != &name) throw std::logic_error("two modules have a record named " + name);
    return place;
}

Json Kept::save() const {
    auto all = Json::object();
    for (const auto& [name, place] : places) all[name] = place.record ? place.save(place.record.get()) : place.saved;
    return all;
}

void Kept::load(const Json& all) {
    places.clear();
    for (const auto& [name, saved] : all.items()) places[name].saved = saved;
}
}  // namespace practice
