#pragma once
#include "engine/core/Type.h"
#include "framework/crypto/CryptoManager.h"
#include "framework/serializers/ISerializer.h"

#include <memory>
#include <string>

namespace Zarodor::SaveData {

/// The serializer and cipher shared by all saved records. Both are set once, at start-up.
class SaveDataManager {
  public:
    static const Crypto::CryptoManager* Cipher();
    /// The key is a Base64 text.
    static void SetCipher(std::string_view key, Crypto::CryptoOption option);
    static void SetCipherFromConfig();

    static const Serializers::ISerializer* Serializer();
    template <class T> static void SetSerializer() { SetSerializer(std::make_unique<T>()); }

    /// Deletes all preferences on this device, including those not written through this class.
    static void DeleteAll();

  private:
    template <class T> friend class SaveData;

    static void SetSerializer(std::unique_ptr<Serializers::ISerializer> serializer);

    // `name` is the full name of the record's class.

    static bool IsExist(std::string_view name);
    /// Loads into a new record, which is unchanged when none is stored.
    static void Load(std::string_view name, const Type& type, void* record);
    static void Save(std::string_view name, const Type& type, const void* record);
    static void Delete(std::string_view name);
};

} // namespace Zarodor::SaveData
