#include "pack.h"

#include <openssl/evp.h>

#include <boost/endian/conversion.hpp>
#include <memory>
#include <stdexcept>

namespace practice {
namespace {
const std::string practiceKey = "91ecf369e2242226fe7005c53a1df7a9a1db423539be44ac9797de4b37864dcb";

std::string number(uint32_t value) {
    std::string bytes(4, '\0');
    boost::endian::store_big_u32(reinterpret_cast<unsigned char*>(bytes.data()), value);
    return bytes;
}

std::string text(const std::string& value) { return number(uint32_t(value.size())) + value; }

std::string sign(const std::string& content, const std::string& hexKey) {
    unsigned char secret[32] = {};
    for (size_t i = 0; i < sizeof secret; ++i) secret[i] = uint8_t(std::stoi(hexKey.substr(i * 2, 2), nullptr, 16));
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(
        EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, secret, sizeof secret), EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> signer(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    std::string signature(64, '\0');
    size_t length = signature.size();
    if (EVP_DigestSignInit(signer.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(signer.get(), reinterpret_cast<unsigned char*>(signature.data()), &length,
                       reinterpret_cast<const unsigned char*>(content.data()), content.size()) != 1)
        throw std::runtime_error("can't sign");
    return signature;
}
}  // namespace

std::string pack(const Patch& patch, const std::string& privateKey) {
    auto content = number(uint32_t(patch.version));
    for (const auto& file : patch.files) content += text(file.path) + text(file.content);
    return sign(content, privateKey.empty() ? practiceKey : privateKey) + content;
}
}  // namespace practice
