#pragma once
#include "engine/core/Type.h"
#include "framework/crypto/CryptoManager.h"
#include "framework/serializers/ISerializer.h"

#include <memory>
#include <string>

namespace Zarodor::SaveData {

/// What all saved records have in common: how they are written and enciphered. Both are set once, when the program
/// starts.
class SaveDataManager {
  public:
    static const Crypto::CryptoManager* Cipher();
    /// The key is a Base64 text.
    static void SetCipher(std::string_view key, Crypto::CryptoOption option);
    static void SetCipherFromConfig();

    static const Serializers::ISerializer* Serializer();
    template <class T> static void SetSerializer() { SetSerializer(std::make_unique<T>()); }

    /// Forgets everything that the program remembers on this device, whoever keeps it there.
    static void DeleteAll();

  private:
    template <class T> friend class SaveData;

    static void SetSerializer(std::unique_ptr<Serializers::ISerializer> serializer);
    /// Into a new record, which stays as it is when none is stored.
    static void Load(const std::string& key, const Type& type, void* record);
    static void Save(const std::string& key, const Type& type, const void* record);
    static void Delete(const std::string& key);
};

} // namespace Zarodor::SaveData
