#include "framework/savedata/SaveDataManager.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Base64.h"
#include "engine/core/Scheduler.h"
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

/// The preferences that can hold a record.
struct Keys {
    explicit Keys(std::string_view name)
        : current(ToBase64(name.substr(name.rfind('.') + 1))), former(ToBase64(name)) {}

    std::string current;
    std::string former; ///< older versions included the namespace; equal to `current` for a class without one
};

template <class T> const T& Set(const T* setting) {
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

PerApplication<bool> isDiskFull;

/// Writes to the disk. If that is full, the player is told once, but whatever has to be remembered goes on: the change
/// stays in memory, and the next save tries again.
void Flush() {
    try {
        Preferences::Save();
        isDiskFull = false;
    } catch (const Error&) {
        if (!std::exchange(*isDiskFull, true)) // the report of an error is saved, too
            Scheduler::ReportUnobserved(std::current_exception());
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
    Flush();
}

bool SaveDataManager::IsExist(std::string_view name) {
    const Keys keys(name);
    return Preferences::Has(keys.current) || Preferences::Has(keys.former);
}

void SaveDataManager::Load(std::string_view name, const Type& type, void* record) {
    const Keys keys(name);
    const std::string text = Preferences::GetText(Preferences::Has(keys.current) ? keys.current : keys.former);
    if (text.empty())
        return;
    For(keys.current, [&] {
        auto bytes = FromBase64(text);
        if (!bytes)
            throw Error("the stored record is not Base64");
        Set(Serializer()).Deserialize(Set(Cipher()).Decrypt(*bytes), type, record);
    });
}

void SaveDataManager::Save(std::string_view name, const Type& type, const void* record) {
    const Keys keys(name);
    For(keys.current, [&] {
        const std::string text = ToBase64(Set(Cipher()).Encrypt(Set(Serializer()).Serialize(type, record)));
        Preferences::Delete(keys.former);
        Preferences::SetText(keys.current, text);
        Preferences::SetText(KeyPreference, cipherKey);
    });
    Flush();
}

void SaveDataManager::Delete(std::string_view name) {
    const Keys keys(name);
    Preferences::Delete(keys.current);
    Preferences::Delete(keys.former);
    Flush();
}

} // namespace Zarodor::SaveData
