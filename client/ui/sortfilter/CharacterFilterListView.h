#pragma once
#include "client/ui/characters/CharacterCell.h"
#include "client/ui/controls/GeneralToggle.h"
#include "client/ui/sortfilter/CharacterFilterModel.h"
#include "framework/list/ListManager.h"

namespace Zav {

/// The selection being edited, shared by the popup and its rows.
class CharacterFilterListViewContext {
  public:
    explicit CharacterFilterListViewContext(FilterSelections filterValues)
        : _draftFilterValues(std::move(filterValues)) {}

    const FilterSelections& DraftFilterValues() const { return _draftFilterValues; }
    const Stream<Unit>& OnUpdateDraftFilterValues() const { return _onUpdateDraftFilterValues; }
    void UpdateDraftFilterValues(int index, FilterSelection enabledFilters);
    /// Appends a unit with all characters selected.
    void AddFilterArrayIndex() { _draftFilterValues.push_back(CharacterFilterModel::AllOnFilterValues); }

  private:
    FilterSelections _draftFilterValues;
    Subject<> _onUpdateDraftFilterValues;
};

struct CharacterFilterCellModel {
    int Index = 0; ///< the index of the unit's filter group
    std::vector<CharacterMaster::Row> Characters;

    std::string UnitName() const;
};

/// A unit with a toggle for each of its characters.
class CharacterFilterListCell
    : public Zarodor::List::ListItemViewBase<CharacterFilterCellModel,
                                             std::shared_ptr<CharacterFilterListViewContext>> {
  public:
    void UpdateData(const CharacterFilterCellModel& data) override;
    void Start() override;

    FIELDS(own(_generalToggleBoxGroup), _unitName, _characterCells)

  private:
    Ptr<GeneralToggleBoxGroup> _generalToggleBoxGroup;
    Ptr<Label> _unitName;
    std::vector<Ptr<CharacterCell>> _characterCells;
    int _index = 0;
};

class CharacterFilterListView
    : public Zarodor::List::VerticalGridListManager<CharacterFilterListCell, CharacterFilterCellModel,
                                                    std::shared_ptr<CharacterFilterListViewContext>> {
  public:
    /// Shows a row per unit. Units that are missing in the draft are added with all characters selected.
    void Initialize(std::shared_ptr<CharacterFilterListViewContext> context,
                    const SortFilterModel<CharacterMaster::Row>& sortFilterModel);
};

} // namespace Zav
