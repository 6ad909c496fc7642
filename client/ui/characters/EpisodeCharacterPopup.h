#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/characters/CharacterCell.h"
#include "framework/list/ListManager.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

/// The characters of one unit, ordered by id.
struct CharacterCellModel {
    UnitMaster::Row Unit;
    std::vector<CharacterMaster::Row> Characters;
};

class EpisodeCharacterListCell : public Zarodor::List::ListItemViewBase<CharacterCellModel> {
  public:
    void UpdateData(const CharacterCellModel& data) override;

    FIELDS(_unitLogo, _unitName, _characterCells)

  private:
    Ptr<UnitLogo> _unitLogo;
    Ptr<Label> _unitName;
    std::vector<Ptr<CharacterCell>> _characterCells;
};

class EpisodeCharacterListView
    : public Zarodor::List::VerticalGridListManager<EpisodeCharacterListCell, CharacterCellModel> {
  public:
    void Initialize(const std::vector<int>& characterIds);
    /// Returns one row per unit, ordered by the smallest id of each. Duplicate and unknown ids are skipped.
    static std::vector<CharacterCellModel> GetCharacterCellModel(const std::vector<int>& characterIds);
};

/// Lists the characters who appear in an episode.
class EpisodeCharacterPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;

    /// Completes when the popup is open.
    Task<> ShowAsync(std::vector<int> characterIds);

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    Ptr<EpisodeCharacterListView> _listView;
};

} // namespace Zav
