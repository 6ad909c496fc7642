#pragma once
#include "client/data/saves/SortFilterSaveData.h"
#include "client/ui/sortfilter/SortFilterItems.h"
#include "engine/core/Stream.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

/// The part of a `SortFilterModel` that does not depend on the element type: the setting and its storage.
class SortFilterModelBase {
  public:
    virtual ~SortFilterModelBase() = default;

    /// The stored setting, or else the default one.
    const SortFilterSetting& CurrentSetting() const;
    const Stream<SortFilterSetting>& OnUpdateSetting() const { return _onUpdate; }
    /// Applies the setting, saves the record and notifies subscribers.
    void UpdateSetting(SortFilterSetting setting);
    void ToggleSortDirection();
    void ResetAll() { UpdateSetting(_defaultSetting); }

    /// Whether any group with an "all" item is restricted.
    virtual bool IsFilterEnable() const;
    bool HasFilter() const { return !_groupSizes.empty(); }
    bool HasSort() const { return _sortCount > 0; }
    /// The filter groups without an "all" item at position 0.
    virtual std::vector<int> HasNotAllFilterIndexes() const { return {}; }
    bool HasAllItem(size_t group) const { return std::ranges::count(HasNotAllFilterIndexes(), int(group)) == 0; }

  protected:
    /// Selects position 0 in every group.
    virtual FilterSelections GetDefaultFilterValues() const { return FilterSelections(_groupSizes.size(), {0}); }
    void InitializeSetting(std::shared_ptr<ISortFilterSaveData> saveData, int sortCount, std::vector<int> groupSizes,
                           FilterOverwrites overwriteFilterValues);
    /// Returns the indexes of the keys in sorted order.
    static std::vector<size_t> GetSortedOrder(const std::vector<SortKey>& keys, SortDirection direction);

  private:
    /// False for a damaged setting, and for one that was stored for other items.
    bool Fits(const SortFilterSetting& setting) const;

    std::shared_ptr<ISortFilterSaveData> _saveData;
    SortFilterSetting _defaultSetting;
    Subject<SortFilterSetting> _onUpdate;
    int _sortCount = 0;
    std::vector<int> _groupSizes;
};

/// The items of a list that the player can sort and filter. A subclass must call `Initialize` when it is constructed:
/// from a factory function, or as the last step of the constructor of a `final` class.
template <class TModel> class SortFilterModel : public SortFilterModelBase {
  public:
    virtual const std::vector<TModel>& AllData() const { return _allData; }
    /// Indexed by sort type.
    const std::vector<SortItem<TModel>>& AllSortItems() const { return _allSortItems; }
    /// Includes the "all" item at the beginning of each group that has one.
    const std::vector<FilterGroup<TModel>>& AllFilterItems() const { return _allFilterItems; }

    /// Returns the items that match a selected choice in every group, sorted. Calculated on every call.
    virtual std::vector<TModel> CurrentFilteredData() const { return Sort(Filter(AllData())); }

  protected:
    void Initialize(std::vector<TModel> allData, std::shared_ptr<ISortFilterSaveData> saveData,
                    std::vector<SortItem<TModel>> allSortItems, std::vector<FilterGroup<TModel>> allFilterItems,
                    FilterOverwrites overwriteFilterValues = {}) {
        _allData = std::move(allData);
        _allSortItems = std::move(allSortItems);
        _allFilterItems = std::move(allFilterItems);
        std::vector<int> groupSizes;
        for (FilterGroup<TModel>& group : _allFilterItems) {
            if (HasAllItem(groupSizes.size()))
                group.insert(group.begin(), _all);
            groupSizes.push_back(int(group.size()));
        }
        InitializeSetting(std::move(saveData), int(_allSortItems.size()), std::move(groupSizes),
                          std::move(overwriteFilterValues));
    }

    std::vector<TModel> Filter(std::vector<TModel> items) const {
        const FilterSelections selections = CurrentSetting().OuterFilterValues();
        for (size_t i = 0; i < std::min(selections.size(), _allFilterItems.size()); ++i) {
            if (selections[i].contains(0) && HasAllItem(i))
                continue;
            const FilterGroup<TModel>& group = _allFilterItems[i];
            std::erase_if(items, [&](const TModel& item) {
                return std::ranges::none_of(selections[i], [&](int position) {
                    return size_t(position) < group.size() && group[size_t(position)].IsMatch(item);
                });
            });
        }
        return items;
    }

    /// Stable in both directions. Each key is calculated once.
    std::vector<TModel> Sort(std::vector<TModel> items) const {
        if (!HasSort())
            return items;
        const SortItem<TModel>& sort = _allSortItems.at(size_t(CurrentSetting().SortType()));
        if (sort.Sorter)
            return sort.Sorter(std::move(items));
        std::vector<SortKey> keys;
        keys.reserve(items.size());
        for (const TModel& item : items)
            keys.push_back(sort.SortParameterGetter(item));
        std::vector<TModel> sorted;
        sorted.reserve(items.size());
        for (size_t index : GetSortedOrder(keys, CurrentSetting().SortDirection()))
            sorted.push_back(std::move(items[index]));
        return sorted;
    }

    const FilterItem<TModel> _all{ToText(DefinedGameTextType::All), [](const TModel&) { return true; }};

  private:
    std::vector<TModel> _allData;
    std::vector<SortItem<TModel>> _allSortItems;
    std::vector<FilterGroup<TModel>> _allFilterItems;
};

} // namespace Zav
