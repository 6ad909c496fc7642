#pragma once
#include "engine/core/Type.h"
#include "framework/ApplicationPathType.h"
#include "framework/crypto/CryptoManager.h"

#include <filesystem>
#include <string>
#include <vector>

namespace Zarodor {

namespace Network {

/// Settings of the request layer; its cipher key also serves the calls to the game server.
struct Config {
    std::string HmacName = "Zarodor-Hash"; ///< the header that carries the hash of a body
    std::string HmacKey;
    std::string CryptoKey;
    int Timeout = 30; ///< seconds
    std::string BaseURL;

    FIELDS(HmacName, HmacKey, CryptoKey, Timeout, BaseURL)
};

} // namespace Network

/// The framework's settings: the asset "ZarodorConfig", and the keys of this deployment.
///
/// The keys are not compiled in or shipped as assets. They are in a separate file, generated with random keys if
/// missing. The content packer and the server read the same file.
struct Config : Asset {
    static constexpr const char* SaveName = "ZarodorConfig";

    Crypto::CryptoOption DefaultCryptoOption;
    std::string SaveDataCryptoKey;
    Crypto::CryptoOption SaveDataCryptoOption;
    Zarodor::Network::Config Network;
    std::vector<std::string> ToSceneNameRemoveWords{"Scene", "Module", "Presenter"};
    /// The scene file of the screen to which the player returns when the back stack is empty.
    std::string HomeScene;
    std::string SoundFilePath = "Sound";
    ApplicationPathType AssetBundlesRoot = ApplicationPathType::PersistentData;
    std::string AssetBundlesDirectory = "AssetBundles";
    std::string AssetCryptoKey;
    std::string ScenarioFileExtension = ".txt";

    FIELDS(DefaultCryptoOption, SaveDataCryptoKey, SaveDataCryptoOption, Network, ToSceneNameRemoveWords, HomeScene,
           SoundFilePath, AssetBundlesRoot, AssetBundlesDirectory, AssetCryptoKey, ScenarioFileExtension)

    /// Loaded on first use, which must be on the main thread.
    static Config& Instance();
    /// Replaces the instance, for tools without assets and for tests. Null resets it.
    static void SetInstance(std::shared_ptr<Config> config);

    /// The folder of the platform's asset bundles, with a slash at its end.
    std::string AssetBundlesPath() const;

    /// Loads the keys. Keys that are empty in the file stay empty, and throw when used.
    void ReadKeys(const std::filesystem::path& file);
    /// The location of this checkout's key file.
    static std::filesystem::path KeyFile();
};

} // namespace Zarodor
