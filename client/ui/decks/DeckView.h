#pragma once
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/DeckPowerView.h"
#include "client/ui/decks/DeckViewBase.h"
#include "client/ui/decks/bonus/DeckEventView.h"
#include "client/ui/decks/bonus/EventSpecificSelectView.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Returns the event type if the bonus is for a raid boss or a medley's set list and increases any parameter; otherwise
/// `None`.
EventType GetOtherBonusType(const RowOf<IParameterBonusMaster>& bonus);

/// Shows a deck with its power and the bonus of the running event.
class DeckView : public DeckViewBase {
  public:
    /// Call once. With `showEventParameterBonus` the power includes the event's bonus. `parameterBonusMaster`, the
    /// bonus of a boss or a set list, is always included.
    Task<> InitializeAsync(bool isDeckEdit, std::shared_ptr<const IParameterCalculable> calculateData,
                           bool showEventParameterBonus, RowOf<IParameterBonusMaster> parameterBonusMaster = nullptr);
    void InitializeGauge(float maxValue, const DeckPowerGauge::Scales& scales);
    void ShowDeck(std::shared_ptr<Deck> deck) override;

    /// The bonus passed to `InitializeAsync`, until the player selects another.
    const RowOf<IParameterBonusMaster>& SelectedParameterBonusMaster() const { return _parameterBonusMaster; }
    bool IsRave() const { return _eventMaster && _eventMaster->Type == EventType::Rave; }

    MORE_FIELDS(DeckViewBase, _eventView, _powerView, _showWithoutEvent, optional(_gaugeView), optional(_specificViews),
                optional(_eventBonusObjects), optional(_otherBonusObjects), optional(_otherBonusLabels))

  protected:
    void SetCardIconBonusView(const Card& card, CardIcon& icon) override;
    void SetParameterView(const Deck& deck) override;

  private:
    /// The view for the running event, or null.
    Ptr<EventSpecificSelectView> SpecificView() const;
    void ShowBonusMarks();

    Ptr<DeckEventView> _eventView;
    Ptr<DeckPowerView> _powerView;
    bool _showWithoutEvent = false; ///< also shows the power without the event bonus
    Ptr<DeckPowerGauge> _gaugeView;
    std::vector<Ptr<EventSpecificSelectView>> _specificViews; ///< by event type; some are null
    std::vector<Ptr<GameObject>> _eventBonusObjects, _otherBonusObjects;
    std::vector<Ptr<Label>> _otherBonusLabels;

    EventMaster::Row _eventMaster;
    EventSpecificBonusMaster::Row _eventBonus;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _specialScoreBonusMasters;
    RowOf<IParameterBonusMaster> _parameterBonusMaster;
    bool _showEventParameterBonus = false, _hasEventBonus = false;
};

} // namespace Zav
