#include "Secret.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>

#include "core/digest.h"

namespace practice {
namespace {
using Bytes = std::array<unsigned char, 32>;

std::string hashed(const std::string& password, const std::string& salt) {
    Bytes hash{};
    const auto* salting = reinterpret_cast<const unsigned char*>(salt.data());
    PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), salting, int(salt.size()), 10'000, EVP_sha256(),
                      int(hash.size()), hash.data());
    return hex(hash.data(), hash.size());
}
}  // namespace

Secret Secret::of(const std::string& password) {
    Bytes random{};
    RAND_bytes(random.data(), int(random.size()));
    const auto salt = hex(random.data(), random.size());
    return {salt, hashed(password, salt)};
}

bool Secret::matches(const std::string& password) const { return hashed(password, salt) == hash; }
}  // namespace practice
