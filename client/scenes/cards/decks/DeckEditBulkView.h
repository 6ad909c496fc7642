#pragma once
#include "client/ui/decks/DeckViewBase.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/DeckParameterDetail.h"

namespace Zav {

/// The deck being edited, with its power compared to the saved deck.
class DeckEditBulkView : public DeckViewBase {
  public:
    /// Call once. `bonusMaster` and the bonus of a boss or a set list may be null.
    void Initialize(const Deck& initialDeck, EventSpecificBonusMaster::Row bonusMaster,
                    std::shared_ptr<const IParameterCalculable> calculateData,
                    RowOf<IParameterBonusMaster> parameterBonusMaster, bool showEventParameterBonus);

    /// The format of a value: with a coloured arrow if it has changed.
    static std::string GetParameterTextFormat(int beforeValue, int afterValue);

    const Event<>& OnClickRecommendButton() const { return _recommendButton->OnClick(); }
    const Event<>& OnClickResetButton() const { return _resetButton->OnClick(); }
    const Event<>& OnClickDjPositionSetButton() const { return _djPositionSetButton->OnClick(); }
    const Event<>& OnClickUndoButton() const { return _undoButton->OnClick(); }
    const Event<>& OnClickPassiveSkillListButton() const { return _passiveSkillListButton->OnClick(); }

    MORE_FIELDS(DeckViewBase, _recommendButton, _resetButton, _djPositionSetButton, _undoButton,
                _passiveSkillListButton, _detailButton, _showWithoutEvent, _totalParamText, _withoutEventTotalParamText,
                _defaultTotalParamObject, _eventBonusTotalParamObject, many(3, _paramTexts), many(6, _detailTexts),
                optional(_paramShinyEffects), _detailWindow, _eventBonusParamObject, _otherBonusParamObject,
                _otherBonusParamLabel)

  protected:
    void SetParameterView(const Deck& deck) override;

  private:
    DeckParameterDetail GetDetail(const Deck& deck) const;
    void ShowTotal(const DeckParameterDetail& detail);
    void ShowOtherBonus();

    Ptr<Button> _recommendButton, _resetButton, _djPositionSetButton, _undoButton, _passiveSkillListButton,
        _detailButton;
    bool _showWithoutEvent = false; ///< also shows the power without the event bonus
    std::vector<Ptr<Label>> _totalParamText;
    Ptr<Label> _withoutEventTotalParamText;
    Ptr<GameObject> _defaultTotalParamObject, _eventBonusTotalParamObject; ///< one of them is shown
    std::vector<Ptr<Label>> _paramTexts;
    std::vector<Ptr<Label>> _detailTexts;             ///< by source; each is shown with its parent
    std::vector<Ptr<ShinyEffect>> _paramShinyEffects; ///< highlight the parameter that earns event points
    Ptr<GameObject> _detailWindow, _eventBonusParamObject, _otherBonusParamObject;
    Ptr<Label> _otherBonusParamLabel;

    bool _hasEventBonus = false;
    EventMaster::Row _eventMaster;
    EventSpecificBonusMaster::Row _eventBonusMaster;
    RowOf<IParameterBonusMaster> _parameterBonusMaster;
    std::vector<RowOf<EventRaveRecordingBonusCardMaster>> _specialScoreBonusMasters;
    DeckParameterDetail _initialDetail;
};

} // namespace Zav
