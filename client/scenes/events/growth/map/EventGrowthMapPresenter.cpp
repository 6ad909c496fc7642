/*
 * Runs the map screen of a growth event: fetches the run, builds the model, fills the views and
 * turns taps into moves, hand exchanges and battles. The model has to exist before the views,
 * buttons and locks are set up, since they read from it. Playing a card, exchanging the hand and
 * choosing a treasure pass through TakeTurnAsync, which uses _isTurn to admit one at a time and
 * UpdateInteractable to lock the controls meanwhile. For a move, the model takes the server's
 * answer first and the views then catch up.
 */
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventRenewal.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/ScreenMusic.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapActionCardView.h"
#include "client/scenes/events/growth/map/EventGrowthMapMemberView.h"
#include "client/scenes/events/growth/map/EventGrowthMapMessageView.h"
#include "client/scenes/events/growth/map/EventGrowthMapView.h"
#include "client/scenes/events/growth/map/EventGrowthResetHandsPopup.h"
#include "client/ui/controls/InSceneLoading.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IEventGrowthService.h"

COMPONENT(Zav::EventGrowthMapPresenter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Input::InputBlockController;

/// Draws the pictures of the opponents if the run is new on this device.
EventGrowthSaveData DrawOpponents(const GrowthMapStatus& run) {
    // Opponents are numbered by their order on the map, not by block: those on blocks 4, 9 and 15
    // get 1, 2 and 3.
    std::vector<int> sequences;
    for (const GrowthBlock& block : run.Blocks)
        if (block.Category == GrowthBlockCategory::VS)
            sequences.push_back(int(sequences.size()) + 1);
    std::vector<UnitMaster::Row> units;
    for (const GrowthMember& member : run.Members)
        if (const auto card = member.ToCard())
            units.push_back(card->Master()->Character()->LatestUnit());
    auto saved = EventGrowthSaveData::Load();
    saved.TrySetAndSaveRandomEnemyImageId(sequences, units);
    return saved;
}

} // namespace

// ---- setting up

Task<GrowthMapStatus> EventGrowthMapPresenter::AskForRunAsync(EventMaster::Row event) {
    try {
        co_return co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().GetMapStatusAsync(event->Id),
                                             event);
    } catch (const RpcException& error) {
        // Only this status leads back to the event top; other errors go to the caller. The
        // OperationCanceled thrown below keeps InitializeAsync from going on without a run.
        if (!error.Is(ApiStatusCode::ConditionNotSatisfied))
            throw;
    }
    EventTopPresenter::BackToAsync(event).Forget();
    throw OperationCanceled();
}

Task<> EventGrowthMapPresenter::InitializeAsync(EventMaster::Row master) {
    co_await InitializeStatusAsync(master, co_await AskForRunAsync(master));
    co_await StandardSceneBase::InitializeAsync();
}

Task<> EventGrowthMapPresenter::InitializeStatusAsync(EventMaster::Row master, GrowthMapStatus mapRes) {
    const EventGrowthSaveData saved = DrawOpponents(mapRes);
    // The status is copied into the model, because the views below still read its members and
    // hand.
    _mapModel = std::make_shared<EventGrowthMapModel>(master, mapRes);
    // The stream also gives its present value, so the header is filled at once.
    _mapModel->OnUpdateNextVsBlock().Subscribe([this](const auto& next) { ShowNextOpponent(next); }).AddTo(*this);
    co_await TryAsync(*this, [&] { // without free storage there are no new pictures, but the map opens
        return WhenAll(_mapView->InitializeAsync(mapRes, _mapModel->LayoutConfigMaster, saved),
                       _memberView->InitializeAsync(mapRes.Members),
                       _actionCardView->InitializeAsync(mapRes.Hands, _mapModel->TrainingBonusRate()),
                       LoadBackgroundAsync());
    });
    _messageView->Initialize();
    BindButtons();
    BindSkipToggle(saved.IsSkipAdv);
    UpdateInteractable();
    // While a battle or a treasure is pending, the current block is not drawn as finished.
    if (_mapModel->CanMove())
        co_await TryAsync(*this, [this] { return _mapView->RenderFinishedCurrentBlockObjectAsync(); });
}

void EventGrowthMapPresenter::ShowNextOpponent(const EventGrowthMapModel::VsBlock& next) {
    // The empty block that stands for "no opponent ahead" has no enemy to name; the subtitle is
    // then left blank.
    const auto enemy = GrowthBattleEnemyMaster::GetOrDefault(next.first.ExtraInfo);
    _titleHeaderModule->UpdateData(Text::EventGrowthTitle,
                                   enemy ? Format(Text::EventGrowthMapVsName, next.second, enemy->EnemyName) : "");
}

void EventGrowthMapPresenter::BindButtons() {
    AddSE(_backButtonModule->OnClickInScene()).Subscribe([event = _mapModel->EventMaster] {
        EventTopPresenter::BackToAsync(event).Forget();
    });
    // Not a turn of its own: TakeTurnAsync drops whatever arrives while another turn runs, and
    // blocks are passed during the turn of a card.
    _mapView->OnMoveBlock().Subscribe([this](const auto& place) { PassBlockAsync(place.second).Forget(); });
    _mapView->OnGoLive().Subscribe([this] { GoToBattleAsync().Forget(); });
    _actionCardView->OnClickCard().Subscribe([this](const GrowthActionCard& card) { OnClickCard(card); }).AddTo(*this);
    AddSE(_actionCardView->OnResetAllCards()).Subscribe([this] {
        TakeTurnAsync([this] { return ExchangeHandAsync(); }).Forget();
    });
    AddSE(_messageView->OnTapScreen()).Subscribe([this] { _messageView->ShowAllTexts(); });
}

void EventGrowthMapPresenter::BindSkipToggle(bool isSkipAdv) {
    const auto show = [this](bool isOn) {
        _toggleOnOffParents.at(0)->SetActive(!isOn);
        _toggleOnOffParents.at(1)->SetActive(isOn);
    };
    // Set before the subscription and without an event, so opening the screen does not save the
    // setting again. That is why show is called by hand.
    _skipAdvToggle->SetOnSilently(isSkipAdv);
    show(isSkipAdv);
    AddSE(_skipAdvToggle->OnChanged()).Subscribe([show](bool isOn) {
        show(isOn);
        // Loaded at each change, so the flag is written into the present save data and not into
        // the copy read at opening.
        EventGrowthSaveData::Load().SaveSkipADV(isOn);
    });
}

Task<> EventGrowthMapPresenter::LoadBackgroundAsync() {
    const std::string name = _mapModel->LayoutConfigMaster->GetBackgroundAssetFileName(_mapModel->CurrentBlockIndex());
    const auto ground =
        co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(name);
    // The old scenery stays until the new one has been loaded, so the wait shows no gap. If
    // nothing was found, the ground is left empty.
    DestroyChildren(*_mapTransform);
    if (ground)
        ground->Instantiate(_mapTransform.Get());
}

Task<> EventGrowthMapPresenter::FinishOpenAsync() {
    RenewWithEvent(*this, _mapModel->EventMaster);
    _overrideBGMFilePath = GetMusicPath(_mapModel->LayoutConfigMaster->BGMPath);
    co_await TryAsync(*this, [this] { return FinishOpenAndAwaitTipsAsync(); });
    // A pending battle goes before a treasure. It is not run as a turn, so the map and the back
    // button stay usable, while the cards are locked by CanMove.
    if (_mapModel->PendingFlag() == GrowthCheckFlag::LiveBeforeCheck)
        co_await ShowBattleAsync();
    else if (const auto treasure = _mapModel->UnselectedTreasureCandidate())
        co_await TakeTurnAsync([=, this] { return ShowTreasureSelectPopupAsync(*treasure); });
}

// ---- taps

Task<> EventGrowthMapPresenter::TakeTurnAsync(std::function<Task<>()> turn) {
    // A tap during a running turn ends here. This must stay ahead of the unlocking object, or the
    // rejected tap would release the lock of the running turn.
    if (std::exchange(_isTurn, true))
        co_return;
    // Runs however the turn ends, by return or by exception. The screen may have been destroyed by
    // then, for example after a scene change, hence the check.
    const Disposing unlock = Disposable([screen = Ptr<EventGrowthMapPresenter>(*this)] {
        if (!screen)
            return;
        screen->_isTurn = false;
        screen->UpdateInteractable();
    });
    UpdateInteractable();
    // Other server errors reload the scene, which fetches the run afresh. Exceptions of other
    // types are not handled here.
    co_await OnError<RpcException>(turn(), [](const RpcException& error) { // an ended event has led home already
        return error.Is(ApiStatusCode::TermsNotValid) ? Done() : SceneManager::ReloadActiveSceneAsync();
    });
}

void EventGrowthMapPresenter::UpdateInteractable() {
    // With a treasure pending and no turn running, the cards are locked but the map and the back
    // button are not.
    const bool canPlay = !_isTurn && _mapModel->CanMove();
    _actionCardView->SetAllInteractable(canPlay);
    _actionCardView->ActiveResetHandsButtonInteractable(canPlay && _mapModel->CardRemainResetCount() > 0);
    _mapView->SetInteractable(!_isTurn);
    _backButtonModule->SetInteractable(!_isTurn);
}

void EventGrowthMapPresenter::OnClickCard(const GrowthActionCard& card) {
    // The first tap selects, the second on the same card plays it. Tapping 3, 5 and 5 selects 3,
    // switches to 5 and plays 5.
    if (_selectedCard && _selectedCard->CardId == card.CardId)
        TakeTurnAsync([=, this] { return PlayCardAsync(card); }).Forget();
    else
        SelectCard(card);
}

void EventGrowthMapPresenter::SelectCard(const GrowthActionCard& card) {
    const CancellationToken isReplaced = _actionCardAnimCanceller.Token();
    SoundPlayer::SE().Play(OutgameSE::GrowthSelectCard);
    // The exchange stores the new card and returns the old one, which is there to unselect only if
    // a card was selected before.
    if (const auto previous = std::exchange(_selectedCard, card))
        _actionCardView->UnselectAsync(*previous, isReplaced).Forget();
    _actionCardView->SelectAsync(card, isReplaced).Forget();
    _mapView->SelectBlock(_mapModel->GetDestination(card));
}

void EventGrowthMapPresenter::ForgetSelectedCard() {
    _selectedCard.reset();
    _mapView->UnselectBlock();
}

Task<> EventGrowthMapPresenter::PlayCardAsync(GrowthActionCard card) {
    SoundPlayer::SE().Play(OutgameSE::GrowthDecideCard);
    auto block = InputBlockController::BlockWithUsing();
    // Kept before the request, which moves the model to the destination; the animation needs the
    // block where the walk starts.
    const int from = _mapModel->CurrentBlockIndex();
    // A failure throws here, before the card or the figure has moved.
    MoveAnswer answer = co_await _mapModel->RequestMoveBlockAsync(card.CardId);
    co_await _actionCardView->DecideAsync(card);
    const auto reached = co_await _mapView->MoveBlockAsync(from, answer.Result.CurrentBlockIndex);
    ForgetSelectedCard();
    // Input returns before the results are shown, so that a tap can complete a message that is
    // being typed.
    block.Dispose();
    co_await RenderViewsAsync(card, std::move(answer), reached.first);
}

Task<> EventGrowthMapPresenter::PassBlockAsync(int index) {
    SoundPlayer::SE().Play(OutgameSE::GrowthMoveBlock);
    _mapModel->SetNextVsBlockInformation(index);
    // Most of the work below is needed only where the scenery changes; other blocks just get the
    // sound and the new distance.
    if (!_mapModel->ShouldLoadNextBackground())
        co_return;
    const auto block = InputBlockController::BlockWithUsing();
    const auto loading = InSceneLoading::ShowWithUsing(100);
    co_await LoadBackgroundAsync();
}

Task<> EventGrowthMapPresenter::ExchangeHandAsync() {
    if (!co_await ShowPopupAsync<EventGrowthResetHandsPopup>(_mapModel->CardRemainResetCount()))
        co_return;
    const auto hand = co_await _mapModel->ResetActionCardsAsync();
    // The selected card belongs to the old hand, and its marked destination goes with it.
    ForgetSelectedCard();
    // Blocked only now, because the popup above needs input.
    const auto block = InputBlockController::BlockWithUsing();
    co_await _actionCardView->UpdateAllCardsAsync(hand);
}

Task<> EventGrowthMapPresenter::ShowBattleAsync() {
    // The ExtraInfo of an opponent's block is the enemy's id, so the player has to be standing on
    // such a block.
    return _mapView->ShowLivePopupAsync(GrowthBattleEnemyMaster::Get(_mapModel->CurrentBlock().ExtraInfo),
                                        _mapModel->EventMaster);
}

Task<> EventGrowthMapPresenter::GoToBattleAsync() {
    co_await OnError<Error>(
        EventGrowthMusicSelectPresenter::LoadAsync(_mapModel->EventMaster, _mapModel->CurrentBlock().ExtraInfo,
                                                   _mapModel->GetMembers(false)),
        [this] { return ShowBattleAsync(); }); // its popup has closed, and nothing else leads to the battle
}

} // namespace Zav
