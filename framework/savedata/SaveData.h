#pragma once
#include "engine/core/Base64.h"
#include "engine/core/ComponentClass.h"
#include "framework/savedata/SaveDataManager.h"

namespace Zarodor::SaveData {

/// A record stored on this device, one per class:
///
///     struct TipsSaveData : SaveData<TipsSaveData> {
///         std::vector<int> ShownIds;
///         FIELDS(ShownIds)
///     };
///     TYPE_NAME(TipsSaveData) // in the .cpp file; the class's name, without its namespace, is the record's key
///
/// Fields missing from a stored record keep their defaults. The optional `OnBeforeSerialize() const` and
/// `OnAfterDeserialize()` run before saving and after loading. A record that cannot be read or made throws
/// `SaveDataSerializeException` and leaves the stored one unchanged. On a full disk, the player is told once, and the
/// record is written by the next save.
template <class T> class SaveData {
  public:
    static const std::string& SaveDataKey() {
        static const std::string key = ToBase64(ShortTypeName<T>());
        return key;
    }
    static bool IsExist() { return SaveDataManager::IsExist(TypeName<T>()); }

    /// Returns the saved record, or a new one.
    static T Load() {
        T record;
        SaveDataManager::Load(TypeName<T>(), TypeOf<T>(), &record);
        return record;
    }
    void Save() const { SaveDataManager::Save(TypeName<T>(), TypeOf<T>(), static_cast<const T*>(this)); }
    static void Delete() { SaveDataManager::Delete(TypeName<T>()); }

  protected:
    SaveData() = default;
};

} // namespace Zarodor::SaveData
