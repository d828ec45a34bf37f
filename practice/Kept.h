#pragma once
#include <boost/type_index.hpp>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>

#include "core/records.h"

namespace practice {
// What is kept of a player, a room or the whole world: one record of each kind, made when first asked for.
// All of it survives a restart of the server, under the name of the record.
class Kept {
public:
    template <Record R>
    R& the() {
        static const auto full = boost::typeindex::type_id<R>().pretty_name();
        static const auto name = full.substr(full.rfind(':') + 1);
        auto& place = places[name];
        if (!place.record) {
            const auto record = std::make_shared<R>(from<R>(place.saved));
            place = {record, &name, [record] { return toJson(*record); }, {}};
        }
        if (place.kind != &name) throw std::logic_error("two modules have a record named " + name);
        return *static_cast<R*>(place.record.get());
    }

    Json save() const {
        auto all = Json::object();
        for (const auto& [name, place] : places) all[name] = place.record ? place.save() : place.saved;
        return all;
    }

    void load(const Json& all) {
        places.clear();
        for (const auto& [name, saved] : all.items()) places[name].saved = saved;
    }

private:
    struct Place {
        std::shared_ptr<void> record;
        const std::string* kind = nullptr;
        std::function<Json()> save;
        Json saved;  // as it was read, until somebody asks for it
    };
    std::map<std::string, Place> places;
};
}  // namespace practice
