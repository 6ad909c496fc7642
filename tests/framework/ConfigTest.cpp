/*
 * Checks that the keys are made at the first reading and found again by the next one, that a
 * damaged file gives an error with its name, and where the bundles are stored.
 */
#include "framework/Config.h"

#include "engine/app/Application.h"
#include "engine/core/Base64.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <gmock/gmock.h>

using namespace engine;
using Zarodor::Config;

namespace {

TEST(ConfigTest, KeysAreMadeOnceAndADamagedFileIsNamed) {
    Application application{{.headless = true}};
    const auto file = Folders::TemporaryCache() / "config" / "keys.json";
    Config first, second;
    first.ReadKeys(file);
    second.ReadKeys(file);
    EXPECT_EQ(first.AssetCryptoKey, second.AssetCryptoKey);
    EXPECT_NE(first.AssetCryptoKey, first.SaveDataCryptoKey);
    // The keys are kept as Base64, so their length in bytes shows only after decoding.
    EXPECT_EQ(FromBase64(first.SaveDataCryptoKey)->size(), 16u);
    EXPECT_EQ(FromBase64(first.Network.HmacKey)->size(), 24u);

    // This is valid JSON, but a number stands where the keys belong.
    WriteFileSafely(file, "{\"Assets\": 7}");
    try {
        first.ReadKeys(file);
        ADD_FAILURE();
    } catch (const Error& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("keys.json"));
    }
    // The failed reading must leave the keys that were read before as they are.
    EXPECT_EQ(first.AssetCryptoKey, second.AssetCryptoKey);
}

TEST(ConfigTest, TheFolderOfTheBundlesEndsWithASlash) {
    Application application{{.headless = true}};
    EXPECT_EQ(Config::Instance().AssetBundlesPath(), Folders::PersistentData().string() + "/AssetBundles/Android/");
}

} // namespace
