/*
 * Builds the framework's one Config from the shipped asset and the key file of this deployment.
 * The first call of Instance copies the asset, and ReadKeys then fills in the keys, creating the
 * file first if there is none.
 */
#include "framework/Config.h"

#include "engine/core/Base64.h"
#include "engine/scene/AssetStore.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Json.h"

namespace Zarodor {
namespace {

std::shared_ptr<Config> instance;

struct Keys {
    std::string SaveData, Assets, NetworkHash, Network;
    FIELDS(SaveData, Assets, NetworkHash, Network)
};

/// Creates the key file. If several programs start at once, the first file stays and all of them read it.
void MakeKeys(const std::filesystem::path& file) {
    // Keys are stored as Base64 text, so they are longer than their random bytes: 24 bytes become
    // 32 characters.
    auto key = [](size_t length) { return ToBase64(Crypto::RandomBytes(length)); };
    std::filesystem::create_directories(file.parent_path());
    // The random suffix keeps programs that start together from sharing a draft. The URL form of
    // Base64 has no slash, which would split the file name.
    auto draft = file.string() + '-' + ToBase64Url(Crypto::RandomBytes(6));
    WriteFileSafely(draft, ToJson(Keys{key(16), key(16), key(24), key(24)}));
    std::error_code isThere;
    // Linking fails if the name is taken, so it never replaces existing keys. ReadKeys then reads
    // the file that is there.
    std::filesystem::create_hard_link(draft, file, isThere);
    std::filesystem::remove(draft);
}

} // namespace

Config& Config::Instance() {
    if (!instance) {
        auto shipped = AssetStore::BuiltIn()->Load<Config>(std::string("settings/") + SaveName);
        if (!shipped)
            throw Error(std::string("the asset ") + SaveName + " is missing");
        auto copy = std::make_shared<Config>(*shipped); // copied, because the shipped asset is immutable
        copy->ReadKeys(KeyFile());
        // Set last, so that a failure above leaves no half-filled instance and the next call tries
        // again.
        instance = copy;
    }
    return *instance;
}

// References from Instance must not be kept across this call, because the old config is freed with
// its last owner.
void Config::SetInstance(std::shared_ptr<Config> config) { instance = std::move(config); }

std::string Config::AssetBundlesPath() const {
    return Extensions::ToPath(AssetBundlesRoot) + '/' + AssetBundlesDirectory + '/' + OperatingSystem::Name + '/';
}

void Config::ReadKeys(const std::filesystem::path& file) {
    if (!std::filesystem::exists(file))
        MakeKeys(file);
    Keys keys;
    try {
        keys = FromJson<Keys>(ReadFile(file));
    } catch (const WireError& error) {
        throw Error(file.string() + ": " + error.what());
    }
    SaveDataCryptoKey = keys.SaveData;
    AssetCryptoKey = keys.Assets;
    Network.HmacKey = keys.NetworkHash;
    Network.CryptoKey = keys.Network;
}

std::filesystem::path Config::KeyFile() { return Folders::BuiltInAssets().parent_path() / "build" / "keys.json"; }

} // namespace Zarodor
