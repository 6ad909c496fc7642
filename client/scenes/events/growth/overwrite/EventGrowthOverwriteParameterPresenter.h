#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/CardOverwriteParameter.h"

namespace Zav {

class CardIconAndParametersView;
class CardOverwriteComparator;
class EventGrowthCardListView;

/// Where the player uses the SD cards of a growth event: they replace the parameters, and perhaps the skill, of the
/// player's own cards.
class EventGrowthOverwriteParameterPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row eventMaster);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _beforeCardView, _afterCardView, _skillCompareView, _listView, _overwriteButton)

  private:
    using CardPtr = std::shared_ptr<Card>;

    /// Whether there is an SD card for it that would change it.
    bool CanUpdate(const Card& card) const;
    void InitializeList();
    /// Null selects nothing.
    void Select(CardPtr card);
    Task<> ShowRequirementsAsync(CardPtr card) const;
    Task<> UpdateAsync();

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardOverwriteComparator> _skillCompareView;
    Ptr<EventGrowthCardListView> _listView;
    Ptr<Button> _overwriteButton;

    EventMaster::Row _eventMaster;
    OrderedMap<int, CardOverwriteParameter> _held; ///< the SD cards, by card
    CardPtr _selectedCard;
    CardPtr _overwriteCardData; ///< what the selected card would become
    bool _isUpdating = false;
};

} // namespace Zav
