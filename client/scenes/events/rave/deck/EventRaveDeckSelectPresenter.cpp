/*
 * Opens the lounge of one club and leads from the player's decks to the opponents. The opening
 * settles the running shift first, then the player's data and the club, and fills the trend and
 * opponent panels before it draws the decks and binds the buttons. Flows started by a tap share
 * one busy flag, so they do not overlap. An accepted recommendation and the removal of ended songs
 * take the same path, which saves the deck, redraws it and renews the forecast. Decks and
 * opponents are two panels of one scene, and a single animation moves between them.
 */
#include "client/scenes/events/rave/deck/EventRaveDeckSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/deck/EventRaveOpponentSelect.h"
#include "client/scenes/events/rave/deck/EventRaveRecommendDeckConfirmPopup.h"
#include "client/scenes/events/rave/deck/RaveDeckCardSelectPresenter.h"
#include "client/scenes/events/rave/deck/RaveDeckView.h"
#include "client/scenes/events/rave/music/EventRaveMusicSelectPresenter.h"
#include "client/scenes/events/rave/top/EventRaveTierCheckPopup.h"
#include "client/ui/events/rave/EventRaveButtons.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveTips.h"
#include "client/ui/events/rave/RaveTrendPanel.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "client/ui/events/rave/ShiftChange.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IEventRaveService.h"

COMPONENT(Zav::EventRaveDeckSelectPresenter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Input::InputBlockController;

/// The name of the first club that plays so many songs; empty if none does.
std::string FindClubName(int partyCount) {
    // A larger club counts as well: with clubs of 1, 2 and 4 parties in this order, a request for
    // 3 finds the one with 4.
    const auto club = EventRaveClubMaster::FirstOrDefault([=](auto& row) { return row->PartyCount >= partyCount; });
    return club ? club->Name : "";
}

// Only the first `count` slots matter, and 0 marks an empty one. The length test comes first,
// since the search would otherwise run past the end of a short list. With a count of 2, {5, 7, 0}
// is filled, but {5, 0, 7} and {5} are not.
bool IsFilled(const std::vector<int>& slots, int count) {
    return std::ssize(slots) >= count && std::find(slots.begin(), slots.begin() + count, 0) == slots.begin() + count;
}

/// The songs of the deck that can no longer be played.
std::vector<int> FindEndedSongs(int clubId) {
    std::vector<int> ended;
    // An id without a row in the master is skipped, not reported as ended.
    for (const int id : RaveDeckHelper::GetDeckMusicFromClubId(clubId))
        if (const auto music = MusicMaster::GetOrDefault(id);
            music && !music->CanShow(*Player::Data(), DateTimeHelper::Now()))
            ended.push_back(id);
    return ended;
}

// Holds its own copy of the row, so the initializer does not depend on the caller's. Loading and
// going back share it, and so run the same opening.
SceneManager::Initializer<EventRaveDeckSelectPresenter> OpeningFor(EventMaster::Row event) {
    return [event](EventRaveDeckSelectPresenter& screen) { return screen.InitializeAsync(event); };
}

} // namespace

// Starts the scene without a caller that passes an event, and takes the event from the current
// shift instead.
class EventRaveDeckSelectDebugStarter : public ZavDebugStarter<EventRaveDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(EventRaveDeckSelectPresenter& screen) override {
        const auto shift = EventRaveClubHelper::NowShiftMaster();
        if (shift)
            co_return co_await screen.InitializeAsync(shift->Event());
        // Without a shift there is no event to open. The exception ends the start, because the
        // screen has neither `_master` nor `_club`.
        co_await LeaveEndedEventAsync();
        throw OperationCanceled();
    }
};

Task<> EventRaveDeckSelectPresenter::LoadAsync(EventMaster::Row master) {
    return SceneManager::LoadSceneAsync<EventRaveDeckSelectPresenter>(OpeningFor(std::move(master)));
}

Task<> EventRaveDeckSelectPresenter::BackToAsync(EventMaster::Row master) {
    return SceneManager::BackToAsync<EventRaveDeckSelectPresenter>(OpeningFor(std::move(master)));
}

// ---- opening

Task<> EventRaveDeckSelectPresenter::InitializeAsync(EventMaster::Row master) {
    // The order matters: the steps below read `_master`, the club is found through the fetched
    // player data, and `ShowClubAsync` needs both.
    _master = std::move(master);
    const auto shift = co_await EventRaveClubHelper::RequireShiftAsync(_master);
    co_await LeaveAfterShiftAsync(shift);
    _shiftId = shift->Id;
    _eventRaveData = co_await RaveDeckHelper::FetchAsync(_master);
    _club = EventRaveClubMaster::Get(EventRaveClubHelper::GetSelectClubId(_eventRaveData));
    _titleHeaderModule->UpdateData(_club->Name, Text::LoungeDeckSelect);
    co_await ShowClubAsync(shift);

    // Connects only the views that have a party: a club of 2 gets the indices 0 and 1. The
    // remaining views are locked by `ShowDecks` and get no handlers here.
    for (int i = 0; i < std::min(_club->PartyCount, int(_deckViews.size())); ++i) {
        RavePlayerDeckView& view = *_deckViews[size_t(i)];
        view.Initialize(i);
        view.OnTapMusicIcon().Subscribe(
            [this](int deckIndex) { RunAsync([this, deckIndex] { return ChooseSongAsync(deckIndex); }).Forget(); });
        view.OnTapCardIcon().Subscribe([this](const auto& tap) {
            // Copies the slot, since `tap` is a reference that need not outlive this callback.
            RunAsync([this, slot = tap.second] {
                return RaveDeckCardSelectPresenter::LoadAsync(_master->Id, _club->Id, slot);
            }).Forget();
        });
    }
    // The views must know their index before they show a deck. The buttons follow last, when the
    // panels they lead to are filled.
    ShowDecks();
    BindButtons();
    co_await CompleteTutorialAsync();
}

/// If another shift has begun since the last visit, the event top opens instead of this screen.
Task<> EventRaveDeckSelectPresenter::LeaveAfterShiftAsync(EventRaveShiftMaster::Row shift) {
    // The popup waits for a tap, so temporary input blocks are released for it. The variable keeps
    // the result alive until the method ends, across the `co_await`.
    const auto liftedBlocks = InputBlockController::ForceReleaseTemporary();
    if (co_await TryShowShiftChangeNotifyPopupAsync(shift)) {
        // The way back is started without waiting for it. The exception then leaves
        // `InitializeAsync`, so nothing more is fetched or drawn for a screen that is being
        // replaced.
        EventTopPresenter::BackToAsync(_master).Forget();
        throw OperationCanceled();
    }
}

Task<> EventRaveDeckSelectPresenter::ShowClubAsync(EventRaveShiftMaster::Row shift) {
    const int eventId = _master->Id, clubId = _club->Id;
    const auto songs =
        co_await OrLeaveShiftAsync(ApiClient::Create<IEventRaveService>().GetMusicInfoAsync(eventId, clubId), _master);
    // One recorded song is enough. Without it, `RecommendAsync` and `ChooseSongAsync` offer the
    // way to the recording instead.
    _isFinishedRecording = !songs.RecordingLiveData.empty();
    const auto trends = co_await EventRaveClubHelper::FetchTrendsAsync(_master, shift, clubId);
    _trendPanel->Show(shift, clubId, trends);
    // The helper keeps the targets of one shift and club. If they belong to shift 7 and club 2, a
    // return to this pair reuses them, while shift 8 or club 3 requests new ones. This has to
    // precede the loop below, which reads them.
    if (EventRaveClubHelper::TargetShiftId() != shift->Id || EventRaveClubHelper::TargetClubId() != clubId)
        co_await OrLeaveShiftAsync(EventRaveClubHelper::UpdateTargetAsync(eventId, shift->Id, clubId), _master);
    std::vector<std::shared_ptr<const RaveOpponentModel>> opponents;
    for (const auto& target : EventRaveClubHelper::TargetData())
        opponents.push_back(std::make_shared<RaveOpponentModel>(target, eventId, shift->Id, clubId, trends));
    // The last call selects the first opponent at once, which draws the forecast and the player's
    // figure. The event and the player's data must be set by then.
    _opponentSelectView->Initialize(_master);
    _opponentSelectView->UpdatePlayerData(_eventRaveData);
    _opponentSelectView->UpdateOpponentSelectData(opponents);
}

/// Whoever has been here knows the way. The device learns it, too, also after a new installation.
Task<> EventRaveDeckSelectPresenter::CompleteTutorialAsync() {
    // Service and device keep the phase separately, and each is written only if it lags behind.
    // After a new installation the service already says `Completed`, so just the local record is
    // saved.
    constexpr auto Completed = RaveTutorialPhase::Completed;
    if (_eventRaveData.TutorialPhase != Completed)
        co_await ApiClient::Create<IEventRaveService>().UpdateTutorialPhaseAsync(Completed);
    if (auto record = EventRaveSaveData::Load(); record.GetTutorialPhase() != Completed) {
        record.SaveTutorialPhase(Completed);
        record.SaveLastCheckedShift(EventRaveShiftMaster::GetOrDefault(_shiftId));
    }
}

// Needs `_club`, which is set in the course of `InitializeAsync`, so it must not be called
// earlier.
std::string EventRaveDeckSelectPresenter::BackgroundTexturePath() const {
    return EventRaveClubHelper::GetBackgroundPath(_club->Id);
}

Task<> EventRaveDeckSelectPresenter::OpenAsync() {
    RenewWithShift(*this);
    return EventSceneBase::OpenAsync();
}

Task<> EventRaveDeckSelectPresenter::FinishOpenAsync() {
    _titleHeaderModule->OverrideInfoButtonTips(Text::Help, _master->GetMultiGroupTipsPath(),
                                               SceneGroupTipsCategory::EventRave_RaveDeckSelect_info);
    co_await TryAsync(*this, [this] { return EventSceneBase::FinishOpenAsync(); });
    // Tips and tier popup are awaited in turn, so that one does not cover the other. The callback
    // below holds the event and not `this`, because it leaves this very screen.
    co_await ShowRaveTipsOnceAsync(_master, SceneGroupTipsCategory::EventRave_RaveDeckSelect_Tips);
    co_await EventRaveTierCheckPopup::TryShowNewTierPopupAsync(_master, _eventRaveData,
                                                               [event = _master] { BackToAsync(event).Forget(); });
}

void EventRaveDeckSelectPresenter::BindButtons() {
    AddSE(_autoSetDeckButton->OnClick()).Subscribe([this] { RunAsync([this] { return RecommendAsync(); }).Forget(); });
    AddSE(_opponentButton->OnClick()).Subscribe([this] { RunAsync([this] { return ShowOpponentsAsync(); }).Forget(); });
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton).Subscribe([this] { GoBack(); }).AddTo(*this);
}

// Takes the flow by value, so that its captures live in this coroutine until the awaited task
// ends. A reference would dangle once the tap handler has returned.
Task<> EventRaveDeckSelectPresenter::RunAsync(std::function<Task<>()> flow) {
    if (std::exchange(_isBusy, true))
        co_return;
    // Clears the flag on every way out, also after an `OperationCanceled`; otherwise later taps
    // would stay ignored. It is created after the check, so an ignored tap cannot clear the flag
    // of the running flow.
    const Disposing end = Disposable([this] { _isBusy = false; });
    co_await flow();
}

// ---- the decks

void EventRaveDeckSelectPresenter::ShowDecks() {
    // View `i` stands for party `i + 1`. In a club of 2, the views 0 and 1 show decks, and view 2
    // names a club that plays at least 3 songs.
    for (int i = 0; i < std::ssize(_deckViews); ++i)
        if (i < _club->PartyCount)
            _deckViews[size_t(i)]->ShowDeck({}, CardIcon::Settings::Default, _club->Id);
        else
            _deckViews[size_t(i)]->ShowLock(FindClubName(i + 1));
    // Figures and button depend on the same deck. If they were not renewed with it, the button
    // could stay usable after a song was removed.
    UpdateSDCharacters();
    UpdateOpponentButton();
}

void EventRaveDeckSelectPresenter::UpdateSDCharacters() {
    // Only the first party appears as figures. With 3 cards for 4 figures, the last one gets null.
    // The pose is drawn anew on each call.
    const auto party = RaveDeckHelper::GetDeckCardFromDeckIndex(_club->Id, 0);
    for (size_t i = 0; i < _sdCharacters.size(); ++i)
        _sdCharacters[i]->SetCharacterIconData(i < party.size() ? party[i] : nullptr, "",
                                               Zarodor::Extensions::RandomOrDefault(ValuesOf<Card::SDPose>()), true);
}

void EventRaveDeckSelectPresenter::UpdateOpponentButton() {
    const auto& deck = RaveDeckHelper::GetDeck(_club->Id);
    // If a party had 5 cards, a club of 2 would need the first 10 card slots and the first 2 song
    // slots filled.
    const bool isComplete = IsFilled(deck.CardIds, _club->PartyCount * EventRaveData::PartyDeckCount) &&
                            IsFilled(deck.MusicIds, _club->PartyCount);
    _opponentButton->SetInteractable(isComplete);
    _opponentButtonDeckErrorBalloon->SetActive(!isComplete);
    // Resets the animation in both cases: an incomplete deck leaves the button at rest, and a
    // complete one starts from the beginning.
    _opponentButtonAnimation->Rewind();
    _opponentButtonAnimation->Stop();
    if (isComplete)
        _opponentButtonAnimation->Play();
}

Task<> EventRaveDeckSelectPresenter::ChangeDeckAsync(std::function<void(EventRaveDeckMusicSet&)> change) {
    // If the save reports false, the screen stays as it is and does not show a change that was not
    // kept.
    if (!co_await RaveDeckHelper::SaveDeckAsync(_master->Id, _club->Id, std::move(change)))
        co_return;
    ShowDecks();
    // The opponent panel stores its forecast, which would otherwise still belong to the old deck.
    _opponentSelectView->UpdatePredict();
}

Task<> EventRaveDeckSelectPresenter::RecommendAsync() {
    if (!_isFinishedRecording)
        co_return co_await ShowRecordingMovePopupAsync();
    const auto recommended = co_await OrLeaveShiftAsync(
        ApiClient::Create<IEventRaveService>().GetRecommendDeckAsync(_master->Id, _shiftId, _club->Id), _master);
    // Accepting replaces the whole set, including slots the player filled by hand. Cancelling
    // sends nothing.
    if (co_await ShowPopupAsync<EventRaveRecommendDeckConfirmPopup>(recommended, _club->PartyCount))
        co_await ChangeDeckAsync([recommended](EventRaveDeckMusicSet& deck) { deck = recommended; });
}

Task<> EventRaveDeckSelectPresenter::ChooseSongAsync(int deckIndex) {
    return _isFinishedRecording ? EventRaveMusicSelectPresenter::LoadAsync(_master->Id, _club->Id, deckIndex)
                                : ShowRecordingMovePopupAsync();
}

Task<> EventRaveDeckSelectPresenter::ShowRecordingMovePopupAsync() {
    if (co_await Popup(Text::NotHaveRecordingMoveTitle).ShowOkCancelPopupAsync(Text::NotHaveRecordingMoveMessage))
        co_await EventRaveButtons::LoadRecordingSceneAsync(_master);
}

// ---- the opponents

Task<> EventRaveDeckSelectPresenter::ShowOpponentsAsync() {
    const auto ended = FindEndedSongs(_club->Id);
    if (ended.empty())
        co_return co_await SwitchPanelAsync(true);
    co_await Popup().ShowOkPopupAsync(Text::DeckMusicEndedErrorMessage);
    // Writes 0, the empty slot, so the other songs keep their places: {11, 12, 13} with 12 ended
    // becomes {11, 0, 13}. The redraw then disables the opponent button if the club needs that
    // slot, and the player stays on the decks.
    co_await ChangeDeckAsync([ended](EventRaveDeckMusicSet& deck) {
        for (int& id : deck.MusicIds)
            if (std::ranges::count(ended, id) > 0)
                id = 0;
    });
}

// From the opponents, back stays in the scene and needs the busy flag, so a press during another
// flow is dropped. From the decks it leaves the screen without asking for the flag.
void EventRaveDeckSelectPresenter::GoBack() {
    if (_isOpponentSelect)
        RunAsync([this] { return SwitchPanelAsync(false); }).Forget();
    else
        BackButtonModule::CheckAndBack();
}

Task<> EventRaveDeckSelectPresenter::SwitchPanelAsync(bool isOpponentSelect) {
    // Blocks input until the coroutine ends, so nothing can be pressed on a moving panel.
    const auto block = InputBlockController::BlockWithUsing();
    _isOpponentSelect = isOpponentSelect;
    _titleHeaderModule->UpdateData(_club->Name, isOpponentSelect ? Text::LoungeOpponentSelect : Text::LoungeDeckSelect);
    const auto state = _changeAnimator->GetState();
    // One clip serves both directions. Towards the opponents it runs from 0 at speed 1, and
    // towards the decks from its end, 1, at speed -1. Speed and start must be set as a pair, since
    // playing backwards from 0 would have no way to go.
    state->SetSpeed(isOpponentSelect ? 1 : -1);
    state->SetNormalizedTime(isOpponentSelect ? 0 : 1);
    _changeAnimator->Play(state);
    co_await _changeAnimator->WaitUntilStopped();
}

} // namespace Zav

COMPONENT(Zav::EventRaveDeckSelectDebugStarter)
