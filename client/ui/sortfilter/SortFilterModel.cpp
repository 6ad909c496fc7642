/*
 * Keeps the sort and filter setting of a list, whatever its element type. InitializeSetting must
 * run first: it builds the default and drops a stored setting that does not fit. After that, each
 * change goes through UpdateSetting.
 */
#include "client/ui/sortfilter/SortFilterModel.h"

#include "client/app/extensions/EnumerableExtensions.h"

#include <numeric>

namespace Zav {

std::vector<size_t> SortFilterModelBase::GetSortedOrder(const std::vector<SortKey>& keys, SortDirection direction) {
    // Sorts indexes instead of keys: ascending keys 30, 10, 20 give 1, 2, 0.
    std::vector<size_t> order(keys.size());
    std::iota(order.begin(), order.end(), 0);
    return OrderBy(std::move(order), [&](size_t index) -> const SortKey& { return keys[index]; }, direction);
}

void SortFilterModelBase::InitializeSetting(std::shared_ptr<ISortFilterSaveData> saveData, int sortCount,
                                            std::vector<int> groupSizes, FilterOverwrites overwriteFilterValues) {
    _saveData = std::move(saveData);
    _sortCount = sortCount;
    _groupSizes = std::move(groupSizes);
    // GetDefaultFilterValues reads the group sizes, so they must be set by now.
    _defaultSetting = {_saveData->DefaultSortId(), SortDirection::Ascending, GetDefaultFilterValues(),
                       overwriteFilterValues};
    auto& stored = _saveData->SortFilterSetting;
    // One bad position discards the whole setting, and CurrentSetting then returns the default.
    if (stored && !Fits(*stored))
        stored.reset();
    if (stored && !overwriteFilterValues.empty())
        stored = stored->GetOverwrittenFilter(std::move(overwriteFilterValues));
}

bool SortFilterModelBase::Fits(const SortFilterSetting& setting) const {
    if (setting.IsDamaged() || (HasSort() && (setting.SortType() < 0 || setting.SortType() >= _sortCount)))
        return false;
    const FilterSelections &stored = setting.FilterValues(), &defaults = _defaultSetting.FilterValues();
    // Groups missing on either side are not compared. In a group of three, positions 0 to 2 fit,
    // and 5 fits only if the default contains it.
    for (size_t i = 0; i < std::min({stored.size(), defaults.size(), _groupSizes.size()}); ++i)
        for (int position : stored[i])
            if ((position < 0 || position >= _groupSizes[i]) && !defaults[i].contains(position))
                return false;
    return true;
}

const SortFilterSetting& SortFilterModelBase::CurrentSetting() const {
    if (!_saveData)
        throw Error("a sort and filter model was used before Initialize");
    return _saveData->SortFilterSetting ? *_saveData->SortFilterSetting : _defaultSetting;
}

void SortFilterModelBase::UpdateSetting(SortFilterSetting setting) {
    // Stored before publishing, so that subscribers who read CurrentSetting already see the new
    // value.
    _saveData->SortFilterSetting = setting;
    _saveData->Save();
    _onUpdate.Publish(setting);
}

void SortFilterModelBase::ToggleSortDirection() {
    const SortFilterSetting& current = CurrentSetting();
    UpdateSetting({current.SortType(), SortDirectionExtensions::Toggle(current.SortDirection()), current.FilterValues(),
                   current.OverwriteFilterValues()});
}

bool SortFilterModelBase::IsFilterEnable() const {
    const FilterSelections selections = CurrentSetting().OuterFilterValues();
    // A group without an "all" item never counts as an active filter, whatever is selected in it.
    for (size_t i = 0; i < std::min(selections.size(), _groupSizes.size()); ++i)
        if (HasAllItem(i) && !selections[i].contains(0))
            return true;
    return false;
}

} // namespace Zav
