#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/decks/bonus/EventMedleySelectListView.h"
#include "client/ui/decks/bonus/EventSpecificSelectView.h"

namespace Zav {

/// In a medley event, lets the player select the set list whose bonus is included in the power of a deck.
class MedleyEventSpecificSelectView : public EventSpecificSelectView {
  public:
    /// Stays hidden if the event has ended or has no set list.
    Task<> InitializeAsync(EventMaster::Row eventMaster, RowOf<IParameterBonusMaster> bonusMaster) override;
    /// Nothing to do, because the view does not depend on the deck.
    void UpdateDeck() override {}

    FIELDS(_changeSetlistButton, _setlistView)

  private:
    Task<> ChangeSetlistAsync();
    void Show(const EventMedleySelectCellModel& model);

    Ptr<Button> _changeSetlistButton;
    Ptr<MedleySetlistView> _setlistView;
    std::vector<EventMedleySelectCellModel> _models;
};

class MedleyEventSpecificSelectPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed. Returns the selected set list, if any.
    Task<std::optional<EventMedleySelectCellModel>> ShowAsync(std::vector<EventMedleySelectCellModel> listData,
                                                              std::shared_ptr<Deck> selectedDeck = nullptr);
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    Ptr<EventMedleySelectListView> _listView;
    std::optional<EventMedleySelectCellModel> _chosen;
};

} // namespace Zav
