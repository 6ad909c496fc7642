/*
 * Turns a stored character filter into character ids and supplies the filter model with its
 * groups. Both rely on `GetAllFilterItems`: a selection is a list of position sets, one per unit
 * in that order, so it has a meaning only together with the current groups. The two save records
 * differ when stored units are missing: one fills them up before reading, the other leaves them
 * out.
 */
#include "client/ui/sortfilter/CharacterFilterModel.h"

#include "shared/masters/UnitMaster.h"

TYPE_NAME(Zav::CharacterFilterSaveData)
TYPE_NAME(Zav::CharacterFilterForStampSaveData)

namespace Zav {
namespace {

// Pairs selections with groups by index. A stored {{0, 2}, {}} gives the ids of the first unit's
// first and third characters and none of the second unit. Without a setting, or with a damaged
// one, positions 0 to 3 of each unit are selected.
std::vector<int> GetSelectedIds(const std::optional<SortFilterSetting>& setting) {
    const auto groups = CharacterFilterModel::GetAllFilterItems();
    const FilterSelections selections = setting && !setting->IsDamaged()
                                            ? setting->FilterValues()
                                            : FilterSelections(groups.size(), CharacterFilterModel::AllOnFilterValues);
    std::vector<int> ids;
    // The shorter length wins, so units without a selection give no ids and surplus selections are
    // ignored. Positions past the end of a unit are skipped, which lets the default of four
    // positions serve smaller units too.
    for (size_t unit = 0; unit < std::min(groups.size(), selections.size()); ++unit)
        for (int position : selections[unit])
            if (size_t(position) < groups[unit].size())
                ids.push_back(groups[unit][size_t(position)].ItemData->Id);
    return ids;
}

} // namespace

std::vector<int> CharacterFilterSaveData::GetFilteredCharacterIds() const {
    // Migrates a copy, so that reading the ids leaves this record as it was loaded.
    CharacterFilterSaveData migrated = *this;
    migrated.MigrateCharacterFilter();
    return GetSelectedIds(migrated.SortFilterSetting);
}

void CharacterFilterSaveData::MigrateCharacterFilter() {
    const size_t unitCount = CharacterFilterModel::GetAllFilterItems().size();
    // No setting needs no filling up, because `GetSelectedIds` already treats it as a full
    // selection.
    if (!SortFilterSetting || SortFilterSetting->FilterValues().size() >= unitCount)
        return;
    FilterSelections values = SortFilterSetting->FilterValues();
    // With 5 stored units and 6 current ones, the sixth gets {0, 1, 2, 3}. The stored entries keep
    // their index, so they fit their units only as long as new units sort after the known ones.
    values.resize(unitCount, CharacterFilterModel::AllOnFilterValues);
    SortFilterSetting = Zav::SortFilterSetting(SortFilterSetting->SortType(), SortFilterSetting->SortDirection(),
                                               std::move(values), SortFilterSetting->OverwriteFilterValues());
}

std::vector<int> CharacterFilterForStampSaveData::GetFilteredCharacterIds() const {
    return GetSelectedIds(SortFilterSetting);
}

void CharacterFilterForStampSaveData::SaveOtherToggleSetting(bool isOn) {
    // Loads the selection again, because the model has just saved it through its own record.
    SortFilterSetting = LoadShared()->SortFilterSetting;
    IsOtherSetting = isOn;
    Save();
}

CharacterFilterModel::CharacterFilterModel(bool isStampFilter) {
    std::shared_ptr<ISortFilterSaveData> saveData;
    if (isStampFilter)
        saveData = CharacterFilterForStampSaveData::LoadShared();
    else
        saveData = CharacterFilterSaveData::LoadShared();
    const auto& characters = CharacterMaster::GetList();
    Initialize({characters.begin(), characters.end()}, std::move(saveData), {}, GetAllFilterItems());
}

std::vector<FilterGroup<CharacterMaster::Row>> CharacterFilterModel::GetAllFilterItems() {
    std::map<int, FilterGroup<CharacterMaster::Row>> byUnit;
    for (const auto& character : CharacterMaster::GetList()) {
        const auto unit = UnitMaster::GetOrDefault(character->UnitId);
        if (!unit || !unit->IsNormalUnit())
            continue;
        // Compares character ids instead of rows, so another row of the same character matches as
        // well.
        const auto isMatch = [id = character->CharacterId()](const CharacterMaster::Row& other) {
            return other->CharacterId() == id;
        };
        // The map's key gives the groups their ascending order, and the master list gives the
        // order within a unit. Stored positions depend on both. The unit checked above is the
        // row's own one, while the key is the character's latest unit.
        byUnit[character->LatestUnit()->Id].push_back({character->FullName, isMatch, character});
    }
    std::vector<FilterGroup<CharacterMaster::Row>> groups;
    for (auto& [unitId, group] : byUnit)
        groups.push_back(std::move(group));
    return groups;
}

FilterSelections CharacterFilterModel::GetDefaultFilterValues() const {
    return FilterSelections(AllFilterItems().size(), AllOnFilterValues);
}

// One unit that differs from {0, 1, 2, 3} is enough: {0, 1, 3} or an empty set makes the filter
// active.
bool CharacterFilterModel::IsFilterEnable() const {
    return std::ranges::any_of(CurrentSetting().FilterValues(),
                               [](const FilterSelection& unit) { return unit != AllOnFilterValues; });
}

} // namespace Zav
