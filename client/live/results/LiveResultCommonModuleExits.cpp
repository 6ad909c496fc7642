// The exits from the result screens.
#include "client/api/DateTimeHelper.h"
#include "client/app/EventTermFilter.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/live/LiveMode.h"
#include "client/data/map/MapModel.h"
#include "client/data/player/Player.h"
#include "client/data/saves/RecommendSaveData.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/live/results/LiveResultCommonModule.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/recommend/LiveResultRecommendPresenter.h"
#include "client/live/score/LiveModel.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/player/CharacterCommands.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/popups/TipsPopUp.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// The mode of the live has the first say on which exits exist. The other checks here can narrow
// its answer but not widen it.
bool Has(const LiveResultData& data, LiveResultExit exit) { return data.LiveStartInfo->Mode().HasExit(exit, data); }

bool MayRecommend(const LiveResultData& data) {
    // Any one of these rules the recommendations out. The player's own choice to skip them is
    // loaded last, after the cheaper checks have passed.
    const bool isSpecial = data.LiveStartInfo->IsDJSimulator || data.LiveStartInfo->IsMedley() ||
                           TutorialManager::IsTutorialInProgress() || !Has(data, LiveResultExit::Recommendations);
    return !isSpecial && !data.LiveResult.RecommendMusics.empty() && !RecommendSaveData::Load().IsSkipRecommend();
}

// The cast gives null on any other screen, which converts to false.
bool IsOnRecommendations() { return dynamic_cast<LiveResultRecommendPresenter*>(SceneManager::CurrentScene().Get()); }

bool CanGoToEvent(const LiveResultData& data) {
    if (data.LiveResult.EventData.empty() || !Has(data, LiveResultExit::Event))
        return false;
    // Outside solo medleys, event data in the result is enough. A solo medley also needs the event
    // that is running now to be of the medley type, so during another type of event it offers no
    // event button.
    if (!data.LiveStartInfo->IsMedley() || data.LiveStartInfo->IsMulti)
        return true;
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    return event && event->Type == EventType::Medley;
}

bool CanPlayAgain(const LiveResultData& data) {
    const LiveStartInfo& live = *data.LiveStartInfo;
    // Playing again goes back through the single music select, so the live must have been started
    // from there. Classes are compared by the address of their class object.
    return live.WayBack.BackSceneType == &ClassOf<SingleMusicSelectPresenter>() &&
           live.PlayType == SinglePlayType::Normal && !live.IsMusicSpecified && Has(data, LiveResultExit::Again);
}

std::vector<CardMaster::Row> GetDeckCards(const LiveStartInfo& live) {
    std::vector<CardMaster::Row> cards;
    for (const auto& card : live.Mode().GetCards(live))
        cards.push_back(card->Master());
    return cards;
}

/// The ids of the stories whose characters are all in the deck.
std::vector<int> FindStories(const std::vector<CardMaster::Row>& cards) {
    // A set, so that several cards of one character count once.
    std::set<int> members;
    for (const auto& card : cards)
        members.insert(card->Character()->CharacterId());
    std::vector<int> ids;
    for (const auto& story : LiveResultEpisodeMaster::GetList()) {
        const auto episode = EpisodeMaster::GetOrDefault({EpisodeCategory::LiveResult, story->Id});
        // A story without an episode, or with one outside its term, is skipped before its
        // characters are compared. With characters 1, 2 and 3 in the deck, a story with 1 and 3
        // matches, and one with 1 and 4 does not.
        if (episode && IsValidTerm(*episode) && std::ranges::all_of(story->Characters(), [&](auto& character) {
                return members.contains(character->CharacterId());
            }))
            ids.push_back(story->Id);
    }
    return ids;
}

} // namespace

// Can run twice for one result. On the last ordinary screen Next is made to open the
// recommendations, and on that screen IsOnRecommendations leads to the exit buttons instead.
void LiveResultCommonModule::ShowBackButtons(Data data) {
    if (!MayRecommend(*data) || IsOnRecommendations())
        return ShowExitButtons(data);
    // Read by GoHomeAsync. It stays set even if the recommendations fail to load.
    IsPlayDefaultBGM = true;
    // This tap does not pass through LeaveAsync. ContinueAsync guards against a second tap itself,
    // by clearing the listeners of Next.
    OnTapNext().Subscribe([this, data] {
        ContinueAsync([data] { return LiveResultPresenterBase::LoadAsync<LiveResultRecommendPresenter>(data); }, data)
            .Forget();
    });
}

Task<> LiveResultCommonModule::ContinueAsync(std::function<Task<>()> load, Data data) {
    // Remembered before the load, so that the handler below can tell whether there is still a
    // screen to put buttons on.
    const auto screen = SceneManager::CurrentScene();
    // A second tap during the load would start another one.
    _nextButton->OnClick().Clear();
    try {
        co_await load();
    } catch (...) {
        if (IsAlive() && screen) {
            ShowExitButtons(data);
            // Must follow ShowExitButtons, which either hides Next or uses it for the return.
            // OfferRetry activates the button again and replaces its listener.
            if (data->LiveStartInfo->Mode().GetNextStep(data->LiveResult) == LiveResultStep::NextLive)
                OfferRetry(load, data);
            // C++ forbids co_await inside a handler, so the fade is started and left to run.
            ShowNextAsync();
        }
        // The caller still learns of the failure, and does not go on as if the next screen were
        // open.
        throw;
    }
}

void LiveResultCommonModule::OfferRetry(std::function<Task<>()> load, const Data& data) {
    _nextButton->gameObject().SetActive(true);
    // If the retry fails too, ContinueAsync shows the exits and offers it again, so the player can
    // try any number of times. Going through LeaveAsync keeps a retry and an exit from running
    // together.
    OnTapNext().Subscribe(
        [this, load, data] { LeaveAsync([this, load, data] { return ContinueAsync(load, data); }).Forget(); });
}

void LiveResultCommonModule::ShowExitButtons(const Data& data) {
    // insert reports true just the first time. The set belongs to the result data, so the popup is
    // not repeated when the buttons are shown again after a failed load or on the recommendations.
    if (data->ShownSteps.insert("rewards of the mode").second)
        Scheduler::Call([&] { data->LiveStartInfo->Mode().ShowRewardPopup(*data); });
    // Next itself becomes the exit here, and no other button is offered.
    if (Has(*data, LiveResultExit::Return))
        return Offer(*_nextButton, &LiveResultCommonModule::BackSceneAsync, data);
    _nextButton->gameObject().SetActive(false);
    // The map is likewise a sole exit, so the method returns before the usual row is set up.
    if (Has(*data, LiveResultExit::Map))
        return Offer(*_sugorokuMapButton, &LiveResultCommonModule::BackSceneAsync, data);
    SetBackButtonListener(data);
    SetHomeButtonListener(data);
    if (CanGoToEvent(*data))
        Offer(*_eventButton, &LiveResultCommonModule::GoToEventAsync, data);
    if (CanPlayAgain(*data))
        Offer(*_againButton, &LiveResultCommonModule::PlayAgainAsync, data);
    if (data->LiveStartInfo->IsDJSimulator)
        Offer(*_liveModeButton, &LiveResultCommonModule::GoToLiveModeAsync, data);
}

void LiveResultCommonModule::Offer(Button& button, Exit exit, const Data& data) {
    button.gameObject().SetActive(true);
    // Buttons can be offered again after a failed load, and an old listener would then run next to
    // the new one.
    button.OnClick().Clear();
    // The lambda copies the shared pointer, which keeps the result alive until the tap.
    AddSE(button.OnClick()).Subscribe([this, exit, data] {
        LeaveAsync([this, exit, data] { return (this->*exit)(data); }).Forget();
    });
}

void LiveResultCommonModule::SetBackButtonListener(const Data& data) {
    if (TutorialManager::IsTutorialInProgress() || !Has(*data, LiveResultExit::Back))
        return;
    const LiveWayBack& way = data->LiveStartInfo->WayBack;
    _backButton->gameObject().SetActive(true);
    _backButton->OnClick().Clear();
    // Offer is not used for this button, because its click first has to pass a filter with the
    // term in which the previous screen is available.
    PointAggregateTermFilter(AddSE(_backButton->OnClick()), way.BackSceneAvailableTerm).Subscribe([this, data] {
        LeaveAsync([this, data] { return BackSceneAsync(data); }).Forget();
    });
    _backButtonText->SetText(way.GetBackButtonText());
    if (data->IsGradeTotal()) { // the only exit
        _backButtonImage->SetColor(_primaryButtonColor);
        _backButtonText->SetColor(_primaryTextColor);
    }
}

void LiveResultCommonModule::SetHomeButtonListener(const Data& data) {
    if (!Has(*data, LiveResultExit::Home))
        return;
    // During the tutorial this exit leads to a further step, so it has a button of its own that
    // reads Next. ShowTutorialModeAsync changes the text once the following tap goes home.
    if (TutorialManager::IsTutorialInProgress()) {
        _tutorialHomeButton->GetComponentInChildren<Label>(true)->SetText(ToText(Text::Next));
        return Offer(*_tutorialHomeButton, &LiveResultCommonModule::GoHomeAsync, data);
    }
    // A lesson gets its home button on the recommendations screen and not before.
    if (data->LiveStartInfo->IsLesson() && !IsOnRecommendations())
        return;
    Offer(*_defaultHomeButton, &LiveResultCommonModule::GoHomeAsync, data);
    // Awake deleted the earlier map model, so stories unlocked by this live count for the badge.
    _homeNewBadge->SetActive(MapModel::Instance().HasNew());
}

// ---- the exits

Task<> LiveResultCommonModule::LeaveAsync(std::function<Task<>()> exit) {
    // The flag is shared by the exits, so while one is running a tap on the same or another button
    // ends here.
    if (std::exchange(_isLeaving, true))
        co_return;
    // Resets the flag on an exception too. Otherwise one failed exit would leave the remaining
    // buttons dead.
    const Disposing done(Disposable([this] { _isLeaving = false; }));
    co_await exit();
}

Task<> LiveResultCommonModule::BackSceneAsync(Data data) {
    // True means that the mode has handled the way back itself, so the general return must not
    // follow.
    if (co_await data->LiveStartInfo->Mode().LeaveAsync(data))
        co_return;
    co_await LiveExit::ReturnAsync(data->LiveStartInfo);
}

Task<> LiveResultCommonModule::GoHomeAsync(Data data) {
    // The first tap in this phase plays the tutorial step and stays on the screen. The flag is set
    // before that step starts, so the next tap skips this branch and goes on to home.
    if (Player::Data()->TutorialPhase == TutorialPhase::FinishLiveResultVersion2 &&
        !std::exchange(_hasReadModeAdv, true))
        co_return co_await ShowTutorialModeAsync();
    if (IsPlayDefaultBGM)
        SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
    // Throws OperationCanceled after a story has played, because home is then already loaded. The
    // lines below run when no story took over or when it failed.
    co_await PlayLiveResultAdvAsync(data);
    // A lesson in the tutorial continues with the formal live instead of home.
    if (TutorialManager::IsTutorialInProgress() && TutorialManager::IsTutorialV2() &&
        data->LiveStartInfo->IsTutorialLesson)
        co_return co_await TutorialFlows::OpenTutorialFormalLiveV2Async();
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

Task<> LiveResultCommonModule::ShowTutorialModeAsync() {
    co_await TutorialFlows::PlayAdvVersion2Async(Player::Data()->UnitSurveyResultId, true, TutorialActionType::None);
    _tutorialHomeButton->GetComponentInChildren<Label>()->SetText(ToText(Text::ToHome));
    co_await TipsPopUp::ShowAsync(Text::Help, "ondemand/tips/FinishTutorialLiveAfter_{0:00}.jpg", true, nullptr,
                                  nullptr, TutorialActionType::ReadPostLiveTipsV2);
    const auto popup = co_await PopupCreator::CreateAsync<TutorialLiveModePopup>();
    // Not awaited, so that LeaveAsync can reset its flag while the popup is still open.
    popup->ShowAsync().Forget();
}

Task<> LiveResultCommonModule::PlayLiveResultAdvAsync(Data data) {
    if (IsInFirstTutorial())
        co_return co_await TutorialFlows::OnFinishLiveV1Async();
    if (data->LiveStartInfo->IsRehearsal || !Has(*data, LiveResultExit::Story))
        co_return;
    const auto cards = GetDeckCards(*data->LiveStartInfo);
    const auto stories = FindStories(cards);
    if (stories.empty())
        co_return;
    // The cards reach the story through a static field, so it has to be set before playback
    // starts.
    ADVCommandCreateLive2DCharacterZav::ClothCards = cards;
    // The list is not empty at this point, so one of the matching stories is picked and the
    // default is not used.
    std::vector<Episode> episodes{
        Player::GetOrCreateEpisode(EpisodeCategory::LiveResult, Zarodor::Extensions::RandomOrDefault(stories))};
    try {
        // Cancellation has its own handler, placed before the general one, which would otherwise
        // swallow it. Other failures are reported and the method returns normally, so that
        // GoHomeAsync still loads home.
        co_await AdvPlayer::PlayImmediatelyAsync(std::move(episodes));
    } catch (const OperationCanceled&) {
        throw;
    } catch (...) { // the way home does not depend on the story
        co_return Scheduler::ReportUnobserved(std::current_exception());
    }
    if (!SceneManager::IsLoading()) // after a refused call, the story player has already begun to load home
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
    // Stops the callers, which would otherwise load home a second time.
    throw OperationCanceled();
}

Task<> LiveResultCommonModule::GoToEventAsync(Data) {
    // Looked up again at the tap, because the event may have ended since the button was shown.
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    if (!event) {
        co_await Popup().ShowOkPopupAsync(Text::NoEventAvailableNow);
        co_return co_await SceneManager::LoadSceneAsync<HomePresenter>();
    }
    co_await EventTopPresenter::BackToAsync(event);
}

Task<> LiveResultCommonModule::PlayAgainAsync(Data data) {
    if (SceneManager::ExistsInStack<SingleMusicSelectPresenter>())
        SceneManager::DropSceneStack(
            [](const ComponentClass& type) { return &type == &ClassOf<SingleMusicSelectPresenter>(); });
    const auto live = data->LiveStartInfo;
    // The same start info is used for the next live, so its settings carry over. The bonus time is
    // refreshed, since it can run out during a live.
    live->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    return OpenScreenAsync<LiveDeckSelectPresenter>(live);
}

Task<> LiveResultCommonModule::GoToLiveModeAsync(Data) { return SceneManager::BackToAsync<LiveModeSelectPresenter>(); }

} // namespace Zav
