#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/events/growth/map/EventGrowthMapModel.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class EventGrowthMapActionCardView;
class EventGrowthMapMemberView;
class EventGrowthMapMessageView;
class EventGrowthMapView;
struct GrowthStatusChange;

/// The map of a running growth run. A first tap on an action card shows where it leads, a second one plays it. The
/// server decides every outcome; it is shown in EventGrowthMapTurn.cpp.
///
/// From the second tap until the new card is dealt, hand, exchange and back button are locked. After a failed call the
/// map is loaded again, because the server may be further than the screen.
class EventGrowthMapPresenter : public StandardSceneBase {
  public:
    static Task<> LoadAsync(EventMaster::Row event) { return OpenScreenAsync<EventGrowthMapPresenter>(event); }
    /// The run as the server has it. If it is over, the player returns to the event top, and the task is cancelled.
    static Task<GrowthMapStatus> AskForRunAsync(EventMaster::Row event);

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);
    /// Also goes on with what the run waits for: the choice of a treasure, or a battle.
    Task<> FinishOpenAsync() override;

    const std::shared_ptr<EventGrowthMapModel>& MapModel() const { return _mapModel; }

    MORE_FIELDS(StandardSceneBase, _mapView, _memberView, _actionCardView, _messageView, _mapTransform, _skipAdvToggle,
                _toggleOnOffParents)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::None; }

  private:
    using MoveAnswer = EventGrowthMapModel::MoveAnswer;
    /// A message, and the animation that goes with it.
    using Message = std::pair<std::string, std::function<Task<>()>>;

    // ---- setting up
    Task<> InitializeStatusAsync(EventMaster::Row master, GrowthMapStatus mapRes);
    void ShowNextOpponent(const EventGrowthMapModel::VsBlock& next);
    void BindButtons();
    void BindSkipToggle(bool isSkipAdv);
    Task<> LoadBackgroundAsync();

    // ---- taps
    /// Locks the controls until the turn is over.
    Task<> TakeTurnAsync(std::function<Task<>()> turn);
    void UpdateInteractable();
    void OnClickCard(const GrowthActionCard& card);
    void SelectCard(const GrowthActionCard& card);
    void ForgetSelectedCard();
    Task<> PlayCardAsync(GrowthActionCard card);
    Task<> PassBlockAsync(int index);
    Task<> ExchangeHandAsync();
    Task<> ShowBattleAsync();
    Task<> GoToBattleAsync();

    // ---- what a move has caused
    Task<> RenderViewsAsync(GrowthActionCard clickedCard, MoveAnswer answer, GrowthBlock reached);
    Task<> PlayStoryAsync(GrowthBlock block);
    void QueueResults(const MoveAnswer& answer);
    void QueueEffect(const GrowthBlockEffect& effect, int cardId, int remain);
    Task<> PlayResultsAsync();
    Task<> ShowTreasureSelectPopupAsync(GrowthTreasureCandidate treasureData);

    Ptr<EventGrowthMapView> _mapView;
    Ptr<EventGrowthMapMemberView> _memberView;
    Ptr<EventGrowthMapActionCardView> _actionCardView;
    Ptr<EventGrowthMapMessageView> _messageView;
    Ptr<Transform> _mapTransform; ///< holds the scenery
    Ptr<Toggle> _skipAdvToggle;
    std::vector<Ptr<GameObject>> _toggleOnOffParents; ///< off, on

    std::shared_ptr<EventGrowthMapModel> _mapModel;
    std::optional<GrowthActionCard> _selectedCard;
    std::deque<Message> _resultQueue;
    Zarodor::AutoCancellationTokenSource _actionCardAnimCanceller{*this};
    bool _isTurn = false;
};

} // namespace Zav
