#pragma once
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class RaveBattlerView;
class RaveDeckView;
class RaveOpponentGridCell;
class RaveOpponentSelectGridView;

/// How a battle will probably end for the player.
enum class RaveBattlePredict { Win, Lose, Draw };

/// The opponents of the shift: what they bring on stage, how a battle would end, and the way into it.
class EventRaveOpponentSelect : public Component {
  public:
    using Scores = std::vector<EventRaveTurnExpectationScore>;

    /// Compares the parties turn by turn. Nobody expects to beat a hidden opponent.
    static RaveBattlePredict Predict(const Scores& player, const Scores& opponent, int partyCount);

    // Call these once, in this order.
    void Initialize(EventMaster::Row master);
    void UpdatePlayerData(EventRaveData eventRaveData);
    /// Lists the opponents, and selects the first one. Without any there is no prediction and no battle.
    void UpdateOpponentSelectData(const std::vector<std::shared_ptr<const RaveOpponentModel>>& modelData);
    /// Call it after each change of the player's decks.
    void UpdatePredict();

    FIELDS(_opponentView, _targetDecisionButton, _player, _target, _predictImage, _predictSprites, _useFlyerToggle,
           _flyerBeforeCountText, _flyerAfterCountText, _flyerNotHaveText, _flyerNotUse, _flyerHelp, _flyerHelpText,
           _effectBgDominator, many(4, _targetDeckViews), _targetDeckUnknown, _targetCursor)

  private:
    void SelectTarget(const Ptr<RaveOpponentGridCell>& cell, float cursorDuration);
    void ShowDecks(const RaveOpponentModel& model);
    void UpdatePlayerSDCharacter();

    bool HasFlyer() const { return _useFlyerToggle->IsOn() && _useFlyerToggle->IsInteractable(); }
    void UpdateFlyerData();

    Task<> ConfirmRaveStartAsync();
    Task<bool> ConfirmAsync() const;

    Ptr<RaveOpponentSelectGridView> _opponentView;
    Ptr<Button> _targetDecisionButton;
    Ptr<RaveBattlerView> _player, _target;
    Ptr<Image> _predictImage;
    std::vector<std::shared_ptr<Sprite>> _predictSprites; ///< by `RaveBattlePredict`
    Ptr<Toggle> _useFlyerToggle;
    Ptr<Label> _flyerBeforeCountText, _flyerAfterCountText;
    Ptr<GameObject> _flyerNotHaveText, _flyerNotUse, _flyerHelp;
    Ptr<Label> _flyerHelpText;
    Ptr<Image> _effectBgDominator; ///< surrounds an opponent that nobody beats
    std::vector<Ptr<RaveDeckView>> _targetDeckViews;
    Ptr<GameObject> _targetDeckUnknown;
    Ptr<RectTransform> _targetCursor; ///< moves to the selected cell

    EventMaster::Row _master;
    EventRaveData _eventRaveData;
    std::shared_ptr<const RaveOpponentModel> _model; ///< the selected one; null without opponents
    RaveBattlePredict _battlePredict = RaveBattlePredict::Draw;
    Tween _cursorMove;
    bool _isStarting = false;
    Zarodor::AutoCancellationTokenSource _animationCanceller{*this};
};

} // namespace Zav
