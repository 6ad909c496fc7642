/*
 * Runs the DJ screen from loading to leaving. InitializeAsync wires the controls, loads the club
 * and the cut-ins together, and then either starts a set list or opens the song list. From there
 * the sound manager drives the screen: each song it starts is recorded in the save data, sets the
 * times for the characters and club items, and sends a log. The finish button and the end of the
 * last song both lead to FinishAsync, which runs once at a time and can be tried again after a
 * failure. The save data holds the running set, so it is reset only after the server has answered.
 */
#include "client/scenes/djsimulator/DJSimulatorPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/options/Option.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/player/Player.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/exp/LiveResultExpPresenter.h"
#include "client/live/stage/background/LiveClubItemManager.h"
#include "client/scenes/djsimulator/DJSimulatorCharacterManager.h"
#include "client/scenes/djsimulator/DJSimulatorCutinManager.h"
#include "client/scenes/djsimulator/DJSimulatorDeckSelectPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorLockModeView.h"
#include "client/scenes/djsimulator/DJSimulatorOptionPopup.h"
#include "client/scenes/djsimulator/DJSimulatorSetlistView.h"
#include "client/scenes/djsimulator/DJSimulatorSongWindow.h"
#include "client/scenes/djsimulator/DJSimulatorSoundManager.h"
#include "client/scenes/djsimulator/DJSimulatorStampView.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "engine/core/Finally.h"
#include "engine/core/Log.h"
#include "shared/live/ChartData.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/services/ILiveService.h"

COMPONENT(Zav::DJSimulatorPresenter)

namespace Zav {
namespace {

using TextType = DefinedGameTextType;

// Falls back to the main deck when the saved deck number is not among the player's decks. The
// reference points into the player's data, so use it at once and do not keep it across an await.
const Deck& GetDeck() {
    const auto& player = *Player::Data();
    const int id = LiveDeckSelectSaveData::Load().DeckId;
    return *player.UserDecks.at(player.UserDecks.contains(id) ? id : player.MainDeckId);
}

std::deque<float> ToQueue(const std::vector<float>& times) { return {times.begin(), times.end()}; }

} // namespace

DJSimulatorPresenter::DJSimulatorPresenter() = default;
DJSimulatorPresenter::~DJSimulatorPresenter() = default;

std::vector<Zarodor::Scene::ModuleField> DJSimulatorPresenter::GetModuleFields() {
    using namespace Zarodor::Scene; // not MODULES, which would need the module's class in the header
    return JoinModuleFields({ForceUnload(_musicSelectModule)}, FadeModuleBase::GetModuleFields());
}

// ---- opening

Task<> DJSimulatorPresenter::InitializeAsync(Setlist setlist) {
    // Taken before loading begins and passed on by value, through the handlers, as far as the
    // result screen.
    const DateTime start = DateTimeHelper::Now();
    DeepLinkManager::Suspend().AddTo(*this);
    // The simulator's own volumes replace those of the game's options until OnDestroy puts the
    // latter back.
    DJSimulatorSaveData::Current().ApplyVolumes();
    _soundManager->Initialize();
    _stampView->Initialize();
    // The handlers must be in place before PlaySetlist below, or the events of the first song
    // would find no subscriber.
    WireControls(start);

    std::vector<Task<>> loads;
    loads.push_back(InitializeBackgroundAsync(GetDeck().GetClothCardIds(Player::Data()->CharacterClothes)));
    loads.push_back(InitializeCutinsAsync());
    if (!setlist)
        loads.push_back(
            _musicSelectModule->InitializeAsync(_detailWindow, {.Mode = MusicSelectModule::Mode::DJSimulator}));
    loads.push_back(FadeModuleBase::InitializeAsync());
    // Playback starts only after this point, because the first song hands its times to the
    // characters and club items that these loads set up.
    co_await WhenAll(std::move(loads));

    SoundPlayer::BGM().Stop();
    ToggleMusicSelect(!setlist);
    if (setlist) {
        _soundManager->PlaySetlist(*setlist);
        _setlistView->Render(setlist);
    }
    // Not awaited: the picture is only needed on the cover, so the screen opens without waiting
    // for it.
    ShowNavigationCardAsync().Forget();
}

// The handlers outlive this call, so they capture the start time by value. Each one that awaits
// something forgets its task, since an event has nobody to wait for it.
void DJSimulatorPresenter::WireControls(DateTime prevStartDateTime) {
    AddSE(_finishButton->OnClick()).Subscribe([=, this] { ConfirmFinishAsync(prevStartDateTime).Forget(); });
    AddSE(_optionButton->OnClick()).Subscribe([] { ShowPopupAsync<DJSimulatorOptionPopup>().Forget(); });
    AddSE(_lockModeButton->OnClick()).Subscribe([this] { SetLockMode(true); });
    AddSE(_lockModeView->OnHold(), OutgameSE::Cancel).Subscribe([this] { SetLockMode(false); }).AddTo(*this);
    AddSE(_closeDetailButton->OnClick()).Subscribe([this] { ToggleMusicSelect(false); });
    AddSE(_soundManager->OnClickDisc()).Subscribe([this] { ToggleMusicSelect(true); }).AddTo(*this);
    _detailWindow->OnDecide()
        .Subscribe([this](const std::shared_ptr<ChartModel>& chart) { PickAsync(chart).Forget(); })
        .AddTo(*this);

    // Raised for the first song as well as after each mix, when the new song has already become
    // the current one.
    _soundManager->OnFinishMix()
        .Subscribe([this](const DJSimulatorSoundManager::PlayedMusic& played) {
            // The song must be recorded before the log is sent, because SendDJSimulatorLog finds
            // the song that has just ended by counting back from the end of this list.
            DJSimulatorSaveData::Current().AddMusicId(played.first);
            _characterManager->RhythmTimes = ToQueue(played.second->SDRhythmTimes);
            if (_clubItemManager)
                _clubItemManager->Reset(ToQueue(played.second->ClubItemTriggers));
            SendDJSimulatorLog(false).Forget();
        })
        .AddTo(*this);
    _soundManager->OnFinish()
        .Subscribe([=, this](bool isFinishMix) { FinishAsync(prevStartDateTime, isFinishMix).Forget(); })
        .AddTo(*this);

    // Captured as a Ptr instead of `this`, so that the second callback can still ask whether the
    // screen exists after it has gone.
    const Ptr<DJSimulatorPresenter> self = *this;
    AndroidBackKey::RegisterCallback([self] { return self->PressBackKey(); }, [self] { return !self; });
}

Task<> DJSimulatorPresenter::InitializeBackgroundAsync(std::vector<int> clothCardIds) {
    constexpr Vector3 FramePosition = {0, -1.3f, 0}; // the camera looks at the room from below, as in a live
    const Ptr<ClubBackgroundModule> club = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await club->SetAsync(std::move(clothCardIds), nullptr);
    club->UpdateScreenFramePosition(FramePosition, 0);
    // The predicate leaves out the items that follow chart triggers. Their times come from each
    // song, through the club item manager.
    club->ToggleEffectAll([](const ClubItemObject& item) { return !item.IsSyncChartTrigger; });
    // Starts with an empty queue. Every song that begins replaces it through Reset.
    _clubItemManager = std::make_unique<LiveClubItemManager>(*club, _soundManager, std::deque<float>());
    _characterManager->SetCharacters(club->Characters());
}

// A deck card that the player's data does not contain is left out of `members` and `modelIds`,
// which therefore keep the same length and order. `cardIds` still holds the whole deck: with five
// ids of which one is missing, the manager gets four members, four models and five ids. Do not
// index one by the other.
Task<> DJSimulatorPresenter::InitializeCutinsAsync() {
    const auto& player = *Player::Data();
    std::vector<std::shared_ptr<Card>> members;
    std::vector<int> modelIds;
    const std::vector<int> cardIds = GetDeck().MainCardIds();
    for (int id : cardIds)
        if (const auto card = player.Cards().find(id); card != player.Cards().end()) {
            members.push_back(card->second);
            modelIds.push_back(card->second->Master()->GetClothCardId(player.CharacterClothes));
        }
    return _cutinManager->InitializeAsync(std::move(members), std::move(modelIds), cardIds);
}

Task<> DJSimulatorPresenter::ShowNavigationCardAsync() {
    const auto candidates = FavoriteCardHelper::GetCandidateCards(true);
    // The first candidate that has unlocked this function wins, so the order of the candidates
    // matters. Without one the card is null, and the cover does without a picture.
    const auto found = std::ranges::find_if(candidates, [](const auto& candidate) {
        return candidate.Card->IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory::DJTime);
    });
    const std::shared_ptr<Card> card = found == candidates.end() ? nullptr : found->Card;
    const bool isPremium = card && card->IllustType == CardIllustType::MaxLimitBreak;
    if (isPremium && card->IsNavigationCard()) {
        // The token is fetched before the await and checked after it, because the screen may be
        // destroyed while the data loads. The code below would then work on a dead component.
        const CancellationToken destroyed = DestroyToken();
        NavigationGadgetData::Instance().SetNavigationCard(card);
        co_await NavigationGadgetData::Instance().UpdateDataAsync(destroyed);
        destroyed.ThrowIfCanceled();
    }
    BirthdayFrameViewData::Instance().SetCard(card, true);
    // Made only for a card whose illustration is of the highest limit break. Otherwise the pointer
    // is null and the view falls back to the plain illustration.
    const auto premiumCard = isPremium ? PremiumCardManager::Instance().GetOrCreate(*card, *this) : Ptr<PremiumCard>();
    co_await _lockModeView->ShowNavigationCardAsync(card, premiumCard);
}

void DJSimulatorPresenter::Update() {
    // Frames already run while the club is loading, when there is no manager yet.
    if (_clubItemManager)
        _clubItemManager->Update();
}

void DJSimulatorPresenter::OnDestroy() { Option::Current().ApplyVolumes(); }

// ---- during the set

void DJSimulatorPresenter::ToggleMusicSelect(bool isActive) {
    _musicSelectModule->ToggleShowUIs(isActive);
    // The window needs a selected song, while the scrim follows `isActive` alone. That makes the
    // scrim the reliable sign that the list is open.
    _detailWindow->gameObject().SetActive(isActive && _musicSelectModule->GetSelectedFilteredModel());
    _musicSelectScrim->SetActive(isActive);
}

Task<> DJSimulatorPresenter::PickAsync(std::shared_ptr<ChartModel> chart) {
    _closeDetailButton->gameObject().SetActive(true);
    ToggleMusicSelect(false);
    // By now the list is closed, whether or not the song may be played. A refused song never
    // reaches the sound manager, so the song that was to come next stays.
    const auto music = chart->Master->Music();
    if (IsValidTerm(*music))
        co_await _soundManager->SetNextMusicAsync(music, false);
    else
        co_await Popup().ShowOkPopupAsync(TextType::CannotPlayMusicInvalidTerm);
}

// Treats the back key as a click on the button that fits the state: close the list if it is open,
// else ask to finish the set. The button's own handler does the work.
bool DJSimulatorPresenter::PressBackKey() {
    // The window is hidden also while the list is open but empty.
    return AndroidBackKey::TryClick(_musicSelectScrim->IsActive() ? *_closeDetailButton : *_finishButton);
}

void DJSimulatorPresenter::SetLockMode(bool isLock) {
    for (const Ptr<GameObject>& object : _unlockModeHideObjects)
        object->SetActive(!isLock);
    _lockModeView->SetLockMode(isLock);
}

/// Sends the player's actions since the last time. A failure is no reason to interrupt the set: they are sent later.
Task<> DJSimulatorPresenter::SendDJSimulatorLog(bool isFinish) {
    auto& saved = DJSimulatorSaveData::Current();
    const auto& songs = saved.PlayMusicIds();
    // Counts from the end of the list to the song that the actions belong to. With songs {5, 9}, a
    // log sent as 9 begins takes index 2 - 2 and reports 5, while the last log takes index 2 - 1
    // and reports 9. When the first song begins there is only one entry, so the number sent is 0.
    const size_t back = isFinish ? 1 : 2; // otherwise the next song has already begun
    // The actions are taken out before the request is sent, so that those made while it runs go
    // into the next log instead of being sent twice.
    DJSimulatorLogRequest request{.PlayIdx = saved.PlayId,
                                  .MusicId = songs.size() < back ? 0 : songs[songs.size() - back],
                                  .ActionLogs = saved.TakeActions()};
    try {
        co_await ApiClient::Create<ILiveService>().LogDJSimulatorPlayAsync(request);
    } catch (const RpcException& error) {
        Log::Warning(error.what());
        // If another set has begun in the meantime, the actions belong to the old one and are
        // dropped. Putting them back would report them under the wrong play.
        if (saved.PlayId == request.PlayIdx)
            saved.PutBackActions(request.ActionLogs);
    }
}

// ---- the end

Task<> DJSimulatorPresenter::ConfirmFinishAsync(DateTime prevStartDateTime) {
    if (_isFinished)
        co_return;
    // Decides only what is asked: one question if the reward is earned, two if it would be lost.
    // FinishAsync looks again, so a reward that becomes available while a popup is open still
    // counts.
    const bool hasReward = _soundManager->RewardAvailable();
    if (co_await Popup().ShowOkCancelPopupAsync(hasReward ? TextType::DJSimulatorFinishConfirm
                                                          : TextType::DJSimulatorFinishConfirmNoReward) &&
        (hasReward || co_await Popup::ConfirmLiveRetireAsync()))
        co_await FinishAsync(prevStartDateTime, false);
}

Task<> DJSimulatorPresenter::FinishAsync(DateTime prevStartDateTime, bool isFinishMix) {
    // The last song may end while the player confirms the finish button. Whichever comes first
    // ends the set, and the other returns here.
    if (std::exchange(_isFinished, true))
        co_return;
    // Only ever turned on, because a retry comes from the finish button with `isFinishMix` false.
    // If the last song ends and the request fails, the second attempt still reports the set as
    // ended.
    _isSetOver |= isFinishMix;
    const auto finish = [=, this](Held) -> Task<> {
        // The last log has to go first, while the save data still holds the play's number and
        // songs. A failed RPC is swallowed in there and does not keep the set from finishing.
        co_await SendDJSimulatorLog(true);
        if (_soundManager->RewardAvailable())
            co_await FinishWithRewardAsync(prevStartDateTime);
        else
            co_await FinishWithoutRewardAsync();
    };
    // The player can try again with the finish button.
    co_await OnError<std::exception>(Hold(finish), [this] { _isFinished = false; });
}

// Leaves in one of three ways: an error that the filter shows is thrown on, so that FinishAsync
// allows a retry; any other refusal by the server discards the set and leaves; a result updates
// the player and opens the result screen.
Task<> DJSimulatorPresenter::FinishWithRewardAsync(DateTime prevStartDateTime) {
    auto& saved = DJSimulatorSaveData::Current();
    const DJSimulatorFinishRequest request{.PlayIdx = saved.PlayId,
                                           .MusicIds = saved.PlayMusicIds(),
                                           .ClubItemIds = GetDeck().GetClubEffectItemIds(*Player::Data()),
                                           .IsEnded = _isSetOver};
    std::optional<LiveResult> result;
    int refusal = 0;
    try {
        result = co_await ApiClient::Create<ILiveService>().FinishDJSimulatorAsync(request);
    } catch (const RpcException& error) {
        // The save data is still untouched here, so the next attempt can send the same request.
        if (ErrorHandlingFilter::Shows(error.StatusCode()))
            throw;
        refusal = error.StatusCode();
    }
    if (!result) { // the server does not know the set any more
        co_await Popup().ShowApiErrorPopupAsync(refusal);
        saved.Reset();
        co_return co_await LeaveAsync();
    }
    // The player's data is updated first, because `result` is moved from when the result data is
    // made.
    Player::UpdateStamina(*result);
    if (result->Inventory)
        Player::UpdateInventory(*result->Inventory);
    // Reads IsRehearsal from the save data, so it must come before the reset.
    const auto data = LiveResultData::CreateFromDJSimulator(std::move(*result), saved.IsRehearsal, prevStartDateTime);
    saved.Reset();
    PopupRoot::DestroyAllPopups();
    SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
    // The server has ended the set, so it cannot be finished again.
    co_await OnError<Error>(OpenScreenAsync<LiveResultExpPresenter>(data),
                            [this] { return IsAlive() ? LeaveAsync() : Done(); });
}

Task<> DJSimulatorPresenter::FinishWithoutRewardAsync() {
    // A failure here reaches FinishAsync before the screen is left, so the player can try again.
    co_await DJSimulatorSaveData::ReportAsync();
    co_await LeaveAsync();
}

Task<> DJSimulatorPresenter::LeaveAsync() {
    PopupRoot::DestroyAllPopups();
    const ComponentClass& deckSelect = ClassOf<DJSimulatorDeckSelectPresenter>();
    // The stack is cut only if it contains the deck selection. Without that screen, BackAsync
    // works on the stack as it is. The predicate compares classes by address, which relies on
    // ClassOf returning the same object for the same class.
    if (SceneManager::ExistsInStack(deckSelect))
        SceneManager::DropSceneStack([&](const ComponentClass& type) { return &type == &deckSelect; });
    co_await SceneManager::BackAsync();
}

/// Opens the screen with a set list, or for a free set if there is none with that number.
class DJSimulatorDebugStarter : public ZavDebugStarter<DJSimulatorPresenter> {
  public:
    FIELDS(_setlistId)

  protected:
    Task<> InitializeAsync(DJSimulatorPresenter& screen) override {
        return screen.InitializeAsync(DJSimulatorSetlistMaster::GetOrDefault(_setlistId));
    }

  private:
    int _setlistId = 0;
};

} // namespace Zav

COMPONENT(Zav::DJSimulatorDebugStarter)
