/*
 * Supplies the stamp picker with the stamps of a tab, cut into pages, and remembers the last tab
 * and the recently used stamps. The selected category decides the source: the player's favourites,
 * the saved history, or the owned stamps of one category. Changing the category does not save it;
 * that takes a separate call, whereas adding to the history saves at once.
 */
#include "client/ui/stamps/StampSelectModel.h"

#include "client/data/player/Player.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/ExistingRows.h"
#include "shared/masters/UnitMaster.h"

using namespace Zav;

TYPE_NAME(StampSelectSaveData)

namespace Zav {

namespace {

// A character without a row does not count as outside the units.
bool IsOutsideUnits(int characterId) {
    const auto character = CharacterMaster::GetOrDefault(characterId);
    return character && !UnitMaster::Get(character->UnitId)->IsNormalUnit();
}

} // namespace

void StampSelectSaveData::OnAfterDeserialize() {
    // Old records had no `Collabo`, so later tabs move up by one: a stored 2 becomes 3,
    // `Favorites`, and 3 becomes 4, `History`. The version is set in the same step, so the shift
    // cannot happen twice.
    if (std::exchange(_version, 1) == 0 && LastSelectCategory > StampTabCategory::Rare)
        LastSelectCategory = StampTabCategory(int(LastSelectCategory) + 1);
    LastSelectCategory = std::clamp(LastSelectCategory, StampTabCategory::Common, StampTabCategory::History);
}

void StampSelectSaveData::Save() {
    // A new record starts with version 0; saved like that, its category would be shifted on the
    // next load.
    _version = 1;
    SaveData::Save();
}

StampSelectModel::StampSelectModel(int pageCellCount)
    : _saveData(StampSelectSaveData::Load()),
      _pageCellCount(
          size_t(std::max(1, pageCellCount == -1 ? GetValue(CommonValueType::FavoriteStampMaxCount) : pageCellCount))),
      _selectedCategory(_saveData.LastSelectCategory) {}

void StampSelectModel::SaveCategory() {
    _saveData.LastSelectCategory = _selectedCategory.Value();
    _saveData.Save();
}

Stamps StampSelectModel::GetStamps(StampTabCategory category) const {
    if (category == StampTabCategory::Favorites)
        return Player::GetFavoriteStamps();
    if (category == StampTabCategory::History)
        return GetStampHistory();
    Stamps stamps = Player::GetStamps();
    std::erase_if(stamps, [&](const auto& stamp) { return int(stamp->Category) != int(category); });
    return stamps;
}

Stamps StampSelectModel::GetStampHistory() const { return GetExistingRows<StampMaster>(_saveData.StampHistory); }

// Moves the stamp to the front without duplicates and drops the oldest beyond one page. With a
// page size of 3, adding 3 to 7, 3, 9 gives 3, 7, 9, and adding 5 then gives 5, 3, 7.
void StampSelectModel::AddHistory(int stampId) {
    auto& history = _saveData.StampHistory;
    std::erase(history, stampId);
    history.insert(history.begin(), stampId);
    history.resize(std::min(history.size(), _pageCellCount));
    _saveData.Save();
}

std::vector<Stamps> StampSelectModel::GetFilterStampsChunked(const std::vector<int>& filteredCharacterIds,
                                                             bool isNonUnitMemberFilter) const {
    const Stamps all = GetStamps(_selectedCategory.Value());
    Stamps stamps;
    std::ranges::copy_if(all, std::back_inserter(stamps), [&](const auto& stamp) {
        return std::ranges::find_first_of(stamp->CharacterIds, filteredCharacterIds) != stamp->CharacterIds.end();
    });
    if (isNonUnitMemberFilter)
        std::ranges::copy_if(all, std::back_inserter(stamps), [](const auto& stamp) {
            // Also true for a stamp without any characters.
            return std::ranges::all_of(stamp->CharacterIds, IsOutsideUnits);
        });
    return ToPages(stamps);
}

std::vector<Stamps> StampSelectModel::ToPages(const Stamps& stamps) const {
    // Rounds up: 25 stamps at 12 per page give 36 / 12 = 3 pages, the last with one stamp. No
    // stamps give no pages.
    std::vector<Stamps> pages((stamps.size() + _pageCellCount - 1) / _pageCellCount);
    for (size_t i = 0; i < stamps.size(); ++i)
        pages[i / _pageCellCount].push_back(stamps[i]);
    return pages;
}

} // namespace Zav
