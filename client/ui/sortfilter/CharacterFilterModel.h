#pragma once
#include "client/ui/sortfilter/SortFilterModel.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// The characters that card and story lists show.
struct CharacterFilterSaveData : SortFilterSaveData<CharacterFilterSaveData> {
    /// The row ids of the selected characters, unit by unit. All of them while nothing is stored.
    std::vector<int> GetFilteredCharacterIds() const;
    /// Selects all characters of units that are newer than the setting. Does not save.
    void MigrateCharacterFilter();

    int _version = 0;
    FIELDS(_version, SortFilterSetting)
};

/// The characters that the stamp picker shows.
struct CharacterFilterForStampSaveData : SortFilterSaveData<CharacterFilterForStampSaveData> {
    /// Units that are newer than the stored setting have no selected characters.
    std::vector<int> GetFilteredCharacterIds() const;
    void SaveOtherToggleSetting(bool isOn);

    int _version = 0;
    bool IsOtherSetting = true;     ///< shows stamps of no character too
    bool IsNowOtherSetting = false; ///< no longer read
    FIELDS(_version, SortFilterSetting, IsOtherSetting, IsNowOtherSetting)
};

/// One filter group per normal unit. Unlike in other models, selections hold the positions of characters within their
/// unit and not of filter items: read them through `GetFilteredCharacterIds`, not `CurrentFilteredData`.
class CharacterFilterModel final : public SortFilterModel<CharacterMaster::Row> {
  public:
    static inline const FilterSelection AllOnFilterValues{0, 1, 2, 3};

    explicit CharacterFilterModel(bool isStampFilter = false);

    /// The characters of normal units, grouped by their latest unit in ascending order.
    static std::vector<FilterGroup<CharacterMaster::Row>> GetAllFilterItems();
    bool IsFilterEnable() const override;

  protected:
    FilterSelections GetDefaultFilterValues() const override;
};

} // namespace Zav
