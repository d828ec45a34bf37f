#include "Patch.h"

#include <openssl/evp.h>

#include <algorithm>
#include <boost/endian/conversion.hpp>
#include <filesystem>
#include <memory>
#include <stdexcept>

#include "core/Config.h"
#include "core/modules.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/guard.h"
#include "game/store/config/Database.h"

namespace {
constexpr size_t signatureSize = 64;

std::string pending() { return Files::writable() + "patch.pending"; }
std::string staged() { return Files::writable() + "patch.staged/"; }

std::string bytes(const std::string& hex) {
    std::string raw;
    for (size_t i = 0; i + 1 < hex.size(); i += 2) raw += char(std::stoi(hex.substr(i, 2), nullptr, 16));
    return raw;
}

const unsigned char* raw(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }

bool signedByService(const std::string& package) {
    const auto known = bytes(PATCH_KEY);
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, raw(known), known.size()), EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> check(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    return package.size() > signatureSize && key &&
           EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(check.get(), raw(package), signatureSize, raw(package) + signatureSize,
                            package.size() - signatureSize) == 1;
}

class Reader {
public:
    Reader(const std::string& from, size_t at) : from(from), at(at) {}

    bool ended() const { return at == from.size(); }
    uint32_t number() { return boost::endian::load_big_u32(raw(from) + step(4)); }
    std::string text() {
        const size_t length = number();
        return from.substr(step(length), length);
    }

private:
    size_t step(size_t length) {
        if (length > from.size() - at) throw std::runtime_error("the patch is cut off");
        return std::exchange(at, at + length);
    }

    const std::string& from;
    size_t at;
};

// A plain path to a file below the folder: without "." and "..".
bool staysInside(const std::string& path) {
    const std::filesystem::path plain(path);
    const auto leads = [](const auto& part) { return part == "." || part == ".."; };
    return plain.has_filename() && plain.is_relative() && std::ranges::none_of(plain, leads);
}

// Writes all files beside the patch folder, where they harm nothing if the disk is full.
void stage(const Patch& patch) {
    const auto write = [](const std::string& folder, const Patch::File& file) {
        const auto target = the<Config>().DOWNLOAD_PATH + file.path, path = folder + file.path;
        return Files::makeFolder(std::filesystem::path(target).parent_path()) &&
               !std::filesystem::is_directory(target) && Files::makeFolder(std::filesystem::path(path).parent_path()) &&
               Files::write(path, file.content);
    };
    Files::remove(staged());
    for (const auto& file : patch.files)
        if (!write(staged(), file)) {
            Files::remove(staged());
            throw std::runtime_error("can't write " + file.path);
        }
}

void install(const Patch& patch) {
    for (const auto& file : patch.files)
        std::filesystem::rename(staged() + file.path, the<Config>().DOWNLOAD_PATH + file.path);
    Files::purge();
    Settings::set("res_version", patch.version);
    Files::remove(pending());
    Files::remove(staged());
}

// If this is interrupted, the next start does it again, as the folder has no version until the end.
void emptyPatchFolder() {
    const auto& config = the<Config>();
    Settings::set("apk_version", "");
    the<Database>().disconnect();
    Files::remove(config.DOWNLOAD_PATH);
    Files::remove(pending());
    Files::remove(staged());
    Files::makeFolder(config.DOWNLOAD_PATH);
    Files::makeFolder(config.BATTLELOG_PATH);
    Settings::set("res_version", config.RES_VERSION);
    Settings::set("apk_version", config.APP_VERSION);
}
}  // namespace

std::string downloadedPatch() { return Files::writable() + "patch.download"; }

Patch Patch::read(const std::string& package) {
    if (!signedByService(package)) throw std::runtime_error("the patch isn't the update service's");
    Reader reader(package, signatureSize);
    Patch patch;
    patch.version = int(reader.number());
    while (!reader.ended()) {
        File file;
        file.path = reader.text();
        file.content = reader.text();
        if (!staysInside(file.path)) throw std::runtime_error("the patch leaves its folder: " + file.path);
        patch.files.push_back(std::move(file));
    }
    return patch;
}

// Once the whole package has its pending name, the installation will be finished, if need be at the next start.
void installPatch(int version) {
    const auto patch = Patch::read(Files::read(downloadedPatch()).value_or(""));
    if (patch.version != version) throw std::runtime_error("the patch leads to another version");
    if (version <= Settings::number("res_version")) throw std::runtime_error("the patch is an old one");
    stage(patch);
    std::filesystem::rename(downloadedPatch(), pending());
    install(patch);
}

void finishInstallation() {
    for (const auto& half : {downloadedPatch(), downloadedPatch() + ".new", staged()}) Files::remove(half);
    const auto package = Files::read(pending());
    if (!package) return;
    try {
        const auto patch = Patch::read(*package);
        stage(patch);
        install(patch);
    } catch (const std::exception& error) {
        logLine(error.what());
        emptyPatchFolder();
    }
}

void preparePatchFolder() {
    const auto& config = the<Config>();
    if (Settings::text("apk_version") != config.APP_VERSION || Settings::number("res_version") < config.RES_VERSION)
        emptyPatchFolder();
}
