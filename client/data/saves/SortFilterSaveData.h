#pragma once
#include "client/data/saves/SortFilterSetting.h"
#include "engine/core/Log.h"
#include "framework/savedata/SaveData.h"
#include "framework/savedata/SaveDataSerializeException.h"

namespace Zav {

/// The stored record in which a `SortFilterModel` keeps its setting.
struct ISortFilterSaveData {
    /// Empty until the first setting is applied.
    std::optional<Zav::SortFilterSetting> SortFilterSetting;

    virtual ~ISortFilterSaveData() = default;
    virtual int DefaultSortId() const { return 0; }
    virtual void Save() const = 0;
};

/// Base of such records:
///
///     struct FriendListSaveData : SortFilterSaveData<FriendListSaveData> {
///         FIELDS(SortFilterSetting)
///     };
///     TYPE_NAME(Zav::FriendListSaveData) // in the .cpp file
template <class T> struct SortFilterSaveData : Zarodor::SaveData::SaveData<T>, ISortFilterSaveData {
    void Save() const override { Zarodor::SaveData::SaveData<T>::Save(); }

    /// Loads the record for a `SortFilterModel`. An unreadable one is replaced by a new record.
    static std::shared_ptr<T> LoadShared() {
        try {
            return std::make_shared<T>(T::Load());
        } catch (const Zarodor::SaveData::SaveDataSerializeException& error) {
            Log::Warning(error.what());
            return std::make_shared<T>();
        }
    }
};

} // namespace Zav
