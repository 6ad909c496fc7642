#pragma once
#include "engine/core/Base64.h"
#include "engine/core/ComponentClass.h"
#include "engine/storage/Preferences.h"
#include "framework/savedata/SaveDataManager.h"

namespace Zarodor::SaveData {

/// A record that the program remembers on this device, one of each class:
///
///     struct TipsSaveData : SaveData<TipsSaveData> {
///         std::vector<int> ShownIds;
///         FIELDS(ShownIds)
///     };
///     TYPE_NAME(TipsSaveData) // in the .cpp file; what is stored is found by this name
///
/// Fields that a stored record lacks keep their defaults. `OnBeforeSerialize() const` and `OnAfterDeserialize()`, where
/// a record has them, run before it is saved and after it was loaded. What cannot be read or written raises a
/// `SaveDataSerializeException`, and what is stored stays as it is.
template <class T> class SaveData {
  public:
    static const std::string& SaveDataKey() {
        static const std::string key = ToBase64(TypeName<T>());
        return key;
    }
    static bool IsExist() { return Preferences::Has(SaveDataKey()); }

    /// What was saved last, else a new record.
    static T Load() {
        T record;
        SaveDataManager::Load(SaveDataKey(), TypeOf<T>(), &record);
        return record;
    }
    void Save() const { SaveDataManager::Save(SaveDataKey(), TypeOf<T>(), static_cast<const T*>(this)); }
    static void Delete() { SaveDataManager::Delete(SaveDataKey()); }

  protected:
    SaveData() = default;
};

} // namespace Zarodor::SaveData
