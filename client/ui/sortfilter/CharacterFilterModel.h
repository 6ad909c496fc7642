#pragma once
#include "client/ui/sortfilter/SortFilterModel.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// The character filter of card and story lists.
struct CharacterFilterSaveData : SortFilterSaveData<CharacterFilterSaveData> {
    /// The row ids of the selected characters, unit by unit. Contains all characters if nothing is stored.
    std::vector<int> GetFilteredCharacterIds() const;
    /// Selects all characters of units that are missing in the stored setting. Does not save.
    void MigrateCharacterFilter();

    int _version = 0;
    FIELDS(_version, SortFilterSetting)
};

/// The character filter of the stamp picker.
struct CharacterFilterForStampSaveData : SortFilterSaveData<CharacterFilterForStampSaveData> {
    /// Units that are missing in the stored setting have no selected characters.
    std::vector<int> GetFilteredCharacterIds() const;
    void SaveOtherToggleSetting(bool isOn);

    int _version = 0;
    bool IsOtherSetting = true;     ///< also shows stamps without a character
    bool IsNowOtherSetting = false; ///< no longer used
    FIELDS(_version, SortFilterSetting, IsOtherSetting, IsNowOtherSetting)
};

/// Has one filter group per regular unit. Unlike in other models, selections contain the positions of characters within
/// their unit instead of filter items: read them through `GetFilteredCharacterIds`, not `CurrentFilteredData`.
class CharacterFilterModel final : public SortFilterModel<CharacterMaster::Row> {
  public:
    static inline const FilterSelection AllOnFilterValues{0, 1, 2, 3};

    explicit CharacterFilterModel(bool isStampFilter = false);

    /// The characters of regular units, grouped by their latest unit in ascending order.
    static std::vector<FilterGroup<CharacterMaster::Row>> GetAllFilterItems();
    bool IsFilterEnable() const override;

  protected:
    FilterSelections GetDefaultFilterValues() const override;
};

} // namespace Zav
