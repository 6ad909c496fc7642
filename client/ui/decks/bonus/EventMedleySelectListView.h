#pragma once
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/events/EventDataBase.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventMedleySetlistMaster.h"

namespace Shared {
struct Deck;
struct SetlistRankingData;
} // namespace Shared

namespace Zav {

class DeckEventCardBonusView;
class DeckEventView;
class MedleyJacketsView;

/// A set list of a medley event, with the player's rank on it.
struct EventMedleySelectCellModel {
    Shared::EventMaster::Row EventMaster;
    EventMedleySetlistMaster::Row Setlist;
    std::optional<EventRank> RankInfo; ///< empty until the player has played it
    int EventPoint = 0;
    bool IsForceUnlock = false; ///< available without points or tickets

    /// The set lists of the event that are available now, in display order.
    static std::vector<EventMedleySelectCellModel> CreateCellModels(const Shared::EventMaster::Row& eventMaster,
                                                                    const SetlistRankingData& medleyData,
                                                                    bool isForceUnlock);
};

struct EventMedleySelectListContext {
    std::shared_ptr<Deck> SelectedDeck;
};

/// Shows a set list's name, songs and bonus, and the player's best result on it.
class MedleySetlistView : public Component {
  public:
    void SetData(const EventMedleySelectCellModel& model);

    FIELDS(_targetNameText, _jackets, _highScore, _rank, _rankOrdinal, _playObject, _noPlayObject, _deckEventView,
           _deckEventCardView)

  private:
    Ptr<Label> _targetNameText, _highScore, _rank, _rankOrdinal;
    Ptr<MedleyJacketsView> _jackets;
    Ptr<GameObject> _playObject, _noPlayObject;
    Ptr<DeckEventView> _deckEventView;
    Ptr<DeckEventCardBonusView> _deckEventCardView;
};

class EventMedleySelectListCell
    : public SelectableListItemViewBase<EventMedleySelectCellModel, EventMedleySelectListContext> {
  public:
    void UpdateData(const EventMedleySelectCellModel& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _setlistView, _pointShortageText, _resourceIcon, _resourceShortageText)

  private:
    Ptr<MedleySetlistView> _setlistView;
    Ptr<Label> _pointShortageText, _resourceShortageText;
    Ptr<RawImage> _resourceIcon; ///< a child of `_resourceShortageText`
};

class EventMedleySelectListView
    : public SelectableVerticalGridListManager<EventMedleySelectListCell, EventMedleySelectCellModel,
                                               EventMedleySelectListContext> {};

} // namespace Zav
