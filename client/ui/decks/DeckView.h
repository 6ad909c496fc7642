#pragma once
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/DeckPowerView.h"
#include "client/ui/decks/DeckViewBase.h"
#include "client/ui/decks/bonus/DeckEventView.h"
#include "client/ui/decks/bonus/EventSpecificSelectView.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Whether a bonus that increases anything is that of a raid's boss or of a medley's set list; otherwise `None`.
EventType GetOtherBonusType(const RowOf<IParameterBonusMaster>& bonus);

/// A deck with its power, and with what the running event adds to it.
class DeckView : public DeckViewBase {
  public:
    /// Once. `showEventParameterBonus` counts the bonus of the event into the power; `parameterBonusMaster` is that of
    /// a boss or a set list, and always counts.
    Task<> InitializeAsync(bool isDeckEdit, std::shared_ptr<const IParameterCalculable> calculateData,
                           bool showEventParameterBonus, RowOf<IParameterBonusMaster> parameterBonusMaster = nullptr);
    void InitializeGauge(float maxValue, const DeckPowerGauge::Scales& scales);
    void ShowDeck(std::shared_ptr<Deck> deck) override;

    /// The one that was given, until the player chooses another.
    const RowOf<IParameterBonusMaster>& SelectedParameterBonusMaster() const { return _parameterBonusMaster; }
    bool IsRave() const { return _eventMaster && _eventMaster->Type == EventType::Rave; }

    MORE_FIELDS(DeckViewBase, _eventView, _powerView, _showWithoutEvent, optional(_gaugeView), optional(_specificViews),
                optional(_eventBonusObjects), optional(_otherBonusObjects), optional(_otherBonusLabels))

  protected:
    void SetCardIconBonusView(const Card& card, CardIcon& icon) override;
    void SetParameterView(const Deck& deck) override;

  private:
    /// That of the running event, or none.
    Ptr<EventSpecificSelectView> SpecificView() const;
    void ShowBonusMarks();

    Ptr<DeckEventView> _eventView;
    Ptr<DeckPowerView> _powerView;
    bool _showWithoutEvent = false; ///< there is room for the power without the event
    Ptr<DeckPowerGauge> _gaugeView;
    std::vector<Ptr<EventSpecificSelectView>> _specificViews; ///< by type of event, with gaps
    std::vector<Ptr<GameObject>> _eventBonusObjects, _otherBonusObjects;
    std::vector<Ptr<Label>> _otherBonusLabels;

    EventMaster::Row _eventMaster;
    EventSpecificBonusMaster::Row _eventBonus;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _specialScoreBonusMasters;
    RowOf<IParameterBonusMaster> _parameterBonusMaster;
    bool _showEventParameterBonus = false, _hasEventBonus = false;
};

} // namespace Zav
