#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

/// The first three equal the values of `StampCategory`.
ENUM(StampTabCategory, Common, Rare, Collabo, Favorites, History)

using Stamps = std::vector<StampMaster::Row>;

class StampSelectSaveData : public Zarodor::SaveData::SaveData<StampSelectSaveData> {
  public:
    std::vector<int> StampHistory; ///< latest first
    StampTabCategory LastSelectCategory = StampTabCategory::Common;

    void OnAfterDeserialize();
    void Save();

    FIELDS(StampHistory, LastSelectCategory, _version)

  private:
    int _version = 0; ///< 0 for records from before the tab for collaborations was added
};

/// The stamps on the picker's tabs, in pages.
class StampSelectModel {
  public:
    /// The page size is also the length of the history; -1 means the number of favourites.
    explicit StampSelectModel(int pageCellCount);

    const ReactiveProperty<StampTabCategory>& SelectedCategory() const { return _selectedCategory; }
    void SetStampCagegory(StampTabCategory category) { _selectedCategory.SetValue(category); }
    void SaveCategory();

    Stamps GetStamps(StampTabCategory category) const;
    Stamps GetStampHistory() const;
    void AddHistory(int stampId);

    /// The pages of the selected tab.
    std::vector<Stamps> GetStampsChunked() const { return ToPages(GetStamps(_selectedCategory.Value())); }
    /// The same, only for stamps of some characters. On request, stamps without a unit member follow.
    std::vector<Stamps> GetFilterStampsChunked(const std::vector<int>& filteredCharacterIds,
                                               bool isNonUnitMemberFilter) const;

  private:
    std::vector<Stamps> ToPages(const Stamps& stamps) const;

    StampSelectSaveData _saveData;
    size_t _pageCellCount;
    ReactiveProperty<StampTabCategory> _selectedCategory;
};

} // namespace Zav
