/*
 * Shows the draft of a character selection as a list with one row per unit. A row reads its
 * toggles from the shared context and writes each change back as a whole set of positions, after
 * which the context tells its subscribers. The model is only read here, for its filter groups.
 */
#include "client/ui/sortfilter/CharacterFilterListView.h"

#include "client/app/sound/SoundExtensions.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::CharacterFilterListCell)
COMPONENT(Zav::CharacterFilterListView)

namespace Zav {

void CharacterFilterListViewContext::UpdateDraftFilterValues(int index, FilterSelection enabledFilters) {
    _draftFilterValues.at(size_t(index)) = std::move(enabledFilters);
    // Published after the store, so that subscribers that read the draft see the new value.
    _onUpdateDraftFilterValues.Publish();
}

// Takes the name from the first character, so a row needs at least one: `at` throws for an empty
// list.
std::string CharacterFilterCellModel::UnitName() const { return Characters.at(0)->LatestUnit()->Name; }

void CharacterFilterListCell::Start() {
    AddSE(_generalToggleBoxGroup->OnValueChanged()).Subscribe([this](const FilterSelection& positions) {
        Context()->UpdateDraftFilterValues(_index, positions);
    });
}

void CharacterFilterListCell::UpdateData(const CharacterFilterCellModel& data) {
    // The handler from `Start` writes to the draft at this index, so it has to match the data
    // before the toggles are set.
    _index = data.Index;
    _generalToggleBoxGroup->SetValue(Context()->DraftFilterValues().at(size_t(_index)));
    _unitName->SetText(data.UnitName());
    CharacterCell::RenderAll(_characterCells, data.Characters);
}

void CharacterFilterListView::Initialize(std::shared_ptr<CharacterFilterListViewContext> context,
                                         const SortFilterModel<CharacterMaster::Row>& sortFilterModel) {
    std::vector<CharacterFilterCellModel> rows;
    for (const auto& group : sortFilterModel.AllFilterItems()) {
        CharacterFilterCellModel row{int(rows.size()), {}};
        for (const auto& item : group)
            if (item.ItemData) // skips the "all" item
                row.Characters.push_back(item.ItemData);
        rows.push_back(std::move(row));
    }
    // A draft of 5 units with 6 rows gets one more entry. Without it, `at` would throw in
    // `UpdateData` for the last row. Nothing is published for these additions.
    while (context->DraftFilterValues().size() < rows.size())
        context->AddFilterArrayIndex();
    ListManager::Initialize(std::move(context));
    SetList(std::move(rows));
}

} // namespace Zav
