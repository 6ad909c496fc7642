#include "framework/savedata/SaveDataManager.h"

#include "engine/core/Base64.h"
#include "engine/storage/Preferences.h"
#include "framework/Config.h"
#include "framework/savedata/SaveDataSerializeException.h"

namespace Zarodor::SaveData {
namespace {

/// The key is stored with the records, so that they outlive the deployment's key file.
constexpr std::string_view KeyPreference = "save data key";

std::string cipherKey;
std::unique_ptr<const Crypto::CryptoManager> cipher;
std::unique_ptr<const Serializers::ISerializer> serializer;

template <class T> const T& Set(const std::unique_ptr<const T>& setting) {
    if (!setting)
        throw Error("save data is used before its cipher and its serializer are set");
    return *setting;
}

/// Runs a function, and adds the record's name to any error.
template <class F> void For(const std::string& key, F call) {
    try {
        call();
    } catch (...) {
        throw SaveDataSerializeException(key, std::current_exception());
    }
}

} // namespace

const Crypto::CryptoManager* SaveDataManager::Cipher() { return cipher.get(); }

void SaveDataManager::SetCipher(std::string_view key, Crypto::CryptoOption option) {
    cipher = std::make_unique<Crypto::CryptoManager>(Crypto::CryptoManager::FromText(key, option, "save data"));
    cipherKey = key;
}

void SaveDataManager::SetCipherFromConfig() {
    const Config& config = Config::Instance();
    SetCipher(Preferences::GetText(KeyPreference, config.SaveDataCryptoKey), config.SaveDataCryptoOption);
}

const Serializers::ISerializer* SaveDataManager::Serializer() { return serializer.get(); }

void SaveDataManager::SetSerializer(std::unique_ptr<Serializers::ISerializer> value) { serializer = std::move(value); }

void SaveDataManager::DeleteAll() {
    Preferences::DeleteAll();
    Preferences::Save();
}

void SaveDataManager::Load(const std::string& key, const Type& type, void* record) {
    const std::string text = Preferences::GetText(key);
    if (text.empty())
        return;
    For(key, [&] {
        auto bytes = FromBase64(text);
        if (!bytes)
            throw Error("the stored record is not Base64");
        Set(serializer).Deserialize(Set(cipher).Decrypt(*bytes), type, record);
    });
}

void SaveDataManager::Save(const std::string& key, const Type& type, const void* record) {
    For(key, [&] {
        Preferences::SetText(key, ToBase64(Set(cipher).Encrypt(Set(serializer).Serialize(type, record))));
        Preferences::SetText(KeyPreference, cipherKey);
        Preferences::Save();
    });
}

void SaveDataManager::Delete(const std::string& key) {
    Preferences::Delete(key);
    Preferences::Save();
}

} // namespace Zarodor::SaveData
