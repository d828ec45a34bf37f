#pragma once
#include "core/records.h"

namespace practice {
// A password, kept so that nobody can read it.
struct Secret {
    std::string salt, hash;
    RECORD(salt, hash)

    static Secret of(const std::string& password);
    bool matches(const std::string& password) const;
};
}  // namespace practice
