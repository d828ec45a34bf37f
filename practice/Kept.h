#pragma once
#include <map>
#include <memory>
#include <string>
#include <typeinfo>

#include "core/records.h"

namespace practice {
// What is kept of a player, a room or the whole world: one record of each kind, made when first asked for.
// All of it survives a restart of the server, under the name of the record.
class Kept {
public:
    // What many calls ask for is compiled once: `extern template Army& Kept::the();` beside it, and Kept.cpp.
    template <Record R>
    R& the();

    Json save() const;
    void load(const Json& all);

private:
    struct Place {
        std::shared_ptr<void> record;
        const std::string* kind = nullptr;
        Json (*save)(const void* record) = nullptr;
        Json saved;  // as it was read, until somebody asks for it
    };
    Place& placeOf(const std::string& name);
    static std::string nameOf(const std::type_info& record);

    std::map<std::string, Place> places;
};

template <Record R>
R& Kept::the() {
    static const auto name = nameOf(typeid(R));
    auto& place = placeOf(name);
    if (!place.record) place = {std::make_shared<R>(from<R>(place.saved)), &name, writeField<R>, {}};
    return *static_cast<R*>(place.record.get());
}
}  // namespace practice
