/*
 * Groups the given character ids into one row per unit and shows the rows as a list in a popup.
 * The popup passes its ids to the list view, which builds the rows and hands them to the list base
 * class; each cell then draws the unit and its characters. The list is filled before the popup
 * opens.
 */
#include "client/ui/characters/EpisodeCharacterPopup.h"

COMPONENT(Zav::EpisodeCharacterListCell)
COMPONENT(Zav::EpisodeCharacterListView)
COMPONENT(Zav::EpisodeCharacterPopup)

namespace Zav {

void EpisodeCharacterListCell::UpdateData(const CharacterCellModel& data) {
    _unitLogo->Show(*data.Unit);
    _unitName->SetText(data.Unit->Name);
    CharacterCell::RenderAll(_characterCells, data.Characters);
}

void EpisodeCharacterListView::Initialize(const std::vector<int>& characterIds) {
    ListManager::Initialize();
    SetList(GetCharacterCellModel(characterIds));
}

std::vector<CharacterCellModel> EpisodeCharacterListView::GetCharacterCellModel(const std::vector<int>& characterIds) {
    std::vector<CharacterCellModel> rows;
    // For ids 7, 2, 7, 5, where 2 and 7 share a unit, the rows become {2, 7} and {5}.
    for (int id : std::set(characterIds.begin(), characterIds.end())) {
        const auto character = CharacterMaster::GetOrDefault(id);
        if (!character)
            continue;
        const auto unit = character->LatestUnit();
        auto row = std::ranges::find(rows, unit, &CharacterCellModel::Unit);
        // `insert` may reallocate the vector, so `row` must take the returned iterator before it
        // is used below.
        if (row == rows.end())
            row = rows.insert(row, {unit, {}});
        row->Characters.push_back(character);
    }
    return rows;
}

Task<> EpisodeCharacterPopup::ShowAsync(std::vector<int> characterIds) {
    SetTitle(DefinedGameTextType::EpisodeCharacterPopupTitle);
    co_await AddCloseButtonAsync();
    _listView->Initialize(characterIds);
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
