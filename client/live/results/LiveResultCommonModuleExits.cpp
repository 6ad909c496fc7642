// The exits from the result screens.
#include "client/api/DateTimeHelper.h"
#include "client/app/EventTermFilter.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/map/MapModel.h"
#include "client/data/player/Player.h"
#include "client/data/saves/RecommendSaveData.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/live/results/LiveResultCommonModule.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/recommend/LiveResultRecommendPresenter.h"
#include "client/live/score/LiveModel.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/grades/GradeSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/shops/announcements/MusicUnlockAnimationModule.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/player/CharacterCommands.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/popups/TipsPopUp.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Compares by name, because the headers of higher layers may not be included here.
bool IsScreen(const ComponentClass* type, std::string_view name) { return type && type->ShortName() == name; }

Task<bool> BackToScreenAsync(std::string name) {
    return SceneManager::BackToAsync([name](const ComponentClass& type) { return type.ShortName() == name; });
}

bool MayRecommend(const LiveResultData& data) {
    const LiveStartInfo& live = *data.LiveStartInfo;
    const bool isSpecial = live.IsDJSimulator || live.IsMedley() || live.IsTower() || live.IsQuest() ||
                           live.IsGrade() || live.IsGrowth() || live.IsRaidAllStar() || live.IsChampionship() ||
                           live.IsSugoroku() || TutorialManager::IsTutorialInProgress();
    return !isSpecial && !data.LiveResult.RecommendMusics.empty() && !RecommendSaveData::Load().IsSkipRecommend();
}

bool IsOnRecommendations() { return dynamic_cast<LiveResultRecommendPresenter*>(SceneManager::CurrentScene().Get()); }

bool CanGoBack(const LiveResultData& data) {
    const LiveStartInfo& live = *data.LiveStartInfo;
    if (TutorialManager::IsTutorialInProgress())
        return false;
    if (live.IsGrowth()) {
        const auto isStarted = [](const EventResponse& event) {
            const auto* growth = std::get_if<EventGrowthData>(&event.EventData);
            return growth && growth->IsStarted;
        };
        return live.GrowthInfo->IsCleared(data.LiveModel->Score()) &&
               std::ranges::any_of(data.LiveResult.EventData, isStarted);
    }
    if (live.IsSpecialRaidBoss()) {
        const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
        const auto boss =
            RaidSpecialBossMaster::FirstOrDefault([&](auto& row) { return event && row->EventId == event->Id; });
        return boss && boss->ChallengeCount(Player::Data()->Inventory) >= 1;
    }
    return true;
}

bool CanGoToEvent(const LiveResultData& data) {
    if (data.LiveResult.EventData.empty())
        return false;
    if (!data.LiveStartInfo->IsMedley() || data.LiveStartInfo->IsMulti)
        return true;
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    return event && event->Type == EventType::Medley;
}

bool CanPlayAgain(const LiveStartInfo& live) {
    return live.BackSceneType == &ClassOf<SingleMusicSelectPresenter>() && live.PlayType == SinglePlayType::Normal &&
           !live.IsRaid() && !live.IsMusicSpecified;
}

/// Whether the last block of a tour has unlocked a song.
bool HasUnlockedMusic(const LiveResultData& data) {
    const auto block = data.LiveStartInfo->QuestBlockMaster;
    const auto& inventory = data.LiveResult.Inventory;
    return block && inventory && !inventory->Musics.empty() && !QuestBlockMaster::Any([&](auto& other) {
               return other->MapId == block->MapId && other->Order > block->Order;
           });
}

/// Shows the unlock animation. Its module stays loaded until the screen changes, so that the results do not reappear.
Task<> ShowUnlockedMusicAsync(int musicId) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    try {
        const auto music = MusicMaster::Get(musicId);
        const auto module = co_await SceneManager::LoadModuleAsync<MusicUnlockAnimationModule>(nullptr, true);
        co_await module->PlayAsync(music);
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
}

std::vector<CardMaster::Row> GetDeckCards(const LiveStartInfo& live) {
    std::vector<CardMaster::Row> cards;
    for (const auto& card : live.Mode().GetCards(live))
        cards.push_back(card->Master());
    return cards;
}

/// The ids of the stories whose characters are all in the deck.
std::vector<int> FindStories(const std::vector<CardMaster::Row>& cards) {
    std::set<int> members;
    for (const auto& card : cards)
        members.insert(card->Character()->CharacterId());
    std::vector<int> ids;
    for (const auto& story : LiveResultEpisodeMaster::GetList()) {
        const auto episode = EpisodeMaster::GetOrDefault({EpisodeCategory::LiveResult, story->Id});
        if (episode && IsValidTerm(*episode) && std::ranges::all_of(story->Characters(), [&](auto& character) {
                return members.contains(character->CharacterId());
            }))
            ids.push_back(story->Id);
    }
    return ids;
}

} // namespace

void LiveResultCommonModule::ShowBackButtons(Data data) {
    if (!MayRecommend(*data) || IsOnRecommendations())
        return ShowExitButtons(data);
    IsPlayDefaultBGM = true;
    OnTapNext().Subscribe([this, data] {
        ContinueAsync([data] { return LiveResultPresenterBase::LoadAsync<LiveResultRecommendPresenter>(data); }, data)
            .Forget();
    });
}

Task<> LiveResultCommonModule::ContinueAsync(std::function<Task<>()> load, Data data) {
    const auto screen = SceneManager::CurrentScene();
    _nextButton->OnClick().Clear();
    try {
        co_await load();
    } catch (...) {
        if (IsAlive() && screen) {
            ShowExitButtons(data);
            if (data->LiveStartInfo->IsGrade() && !data->IsGradeTotal())
                OfferRetry(load, data);
            ShowNextAsync();
        }
        throw;
    }
}

void LiveResultCommonModule::OfferRetry(std::function<Task<>()> load, const Data& data) {
    _nextButton->gameObject().SetActive(true);
    OnTapNext().Subscribe(
        [this, load, data] { LeaveAsync([this, load, data] { return ContinueAsync(load, data); }).Forget(); });
}

void LiveResultCommonModule::ShowExitButtons(const Data& data) {
    const LiveStartInfo& live = *data->LiveStartInfo;
    if (live.IsQuest() || live.IsTower()) {
        Offer(*_nextButton, &LiveResultCommonModule::ReturnToChallengeAsync, data);
        if (live.IsTower())
            Scheduler::Call([&] { live.TowerInfo->ShowRewardPopup(data->LiveModel->Score()); });
        return;
    }
    if (live.IsRaidAllStar()) {
        const auto& rewards = data->LiveResult.Rewards;
        RewardListPopup::ShowAsync(Text::AllStarRaidRewardTitle, "", {rewards.begin(), rewards.end()}).Forget();
    }
    _nextButton->gameObject().SetActive(false);
    if (live.IsSugoroku())
        return Offer(*_sugorokuMapButton, &LiveResultCommonModule::GoToSugorokuMapAsync, data);
    SetBackButtonListener(data);
    SetHomeButtonListener(data);
    if (CanGoToEvent(*data))
        Offer(*_eventButton, &LiveResultCommonModule::GoToEventAsync, data);
    if (CanPlayAgain(live))
        Offer(*_againButton, &LiveResultCommonModule::PlayAgainAsync, data);
    if (live.IsDJSimulator)
        Offer(*_liveModeButton, &LiveResultCommonModule::GoToLiveModeAsync, data);
}

void LiveResultCommonModule::Offer(Button& button, Exit exit, const Data& data) {
    button.gameObject().SetActive(true);
    button.OnClick().Clear();
    AddSE(button.OnClick()).Subscribe([this, exit, data] {
        LeaveAsync([this, exit, data] { return (this->*exit)(data); }).Forget();
    });
}

void LiveResultCommonModule::SetBackButtonListener(const Data& data) {
    if (!CanGoBack(*data))
        return;
    const LiveStartInfo& live = *data->LiveStartInfo;
    _backButton->gameObject().SetActive(true);
    _backButton->OnClick().Clear();
    PointAggregateTermFilter(AddSE(_backButton->OnClick()), live.BackSceneAvailableTerm).Subscribe([this, data] {
        LeaveAsync([this, data] { return BackSceneAsync(data); }).Forget();
    });
    _backButtonText->SetText(GetBackButtonText(live.BackSceneType, live.PlayType));
    if (IsScreen(live.BackSceneType, "GradeSelectPresenter") && data->IsGradeTotal()) { // the only exit
        _backButtonImage->SetColor(_primaryButtonColor);
        _backButtonText->SetColor(_primaryTextColor);
    }
}

void LiveResultCommonModule::SetHomeButtonListener(const Data& data) {
    const LiveStartInfo& live = *data->LiveStartInfo;
    if (live.IsGrade() || live.IsChampionship())
        return;
    if (TutorialManager::IsTutorialInProgress()) {
        _tutorialHomeButton->GetComponentInChildren<Label>(true)->SetText(ToText(Text::Next));
        return Offer(*_tutorialHomeButton, &LiveResultCommonModule::GoHomeAsync, data);
    }
    if (live.IsLesson() && !IsOnRecommendations())
        return;
    Offer(*_defaultHomeButton, &LiveResultCommonModule::GoHomeAsync, data);
    _homeNewBadge->SetActive(MapModel::Instance().HasNew());
}

std::string LiveResultCommonModule::GetBackButtonText(const ComponentClass* backSceneType,
                                                      SinglePlayType singlePlayType) {
    static constexpr std::pair<std::string_view, Text> Labels[] = {
        {"MultiRoomSelectPresenter", Text::ToRoomSelect},
        {"ClubPresenter", Text::ToClub},
        {"RaidBossSelectPresenter", Text::ToRaidBossSelect},
        {"PrivateMultiMatchingPresenter", Text::Room},
        {"RaidSpecialBossSelectPresenter", Text::AgainChallenge},
        {"EventGrowthMapPresenter", Text::EventGrowthBackToMap},
        {"GradeSelectPresenter", Text::ToGradeSelect},
    };
    for (const auto& [screen, text] : Labels)
        if (IsScreen(backSceneType, screen))
            return ToText(text);
    const bool isRecording =
        backSceneType == &ClassOf<SingleMusicSelectPresenter>() && singlePlayType == SinglePlayType::Recording;
    return ToText(isRecording ? Text::ToRecordingMusicSelect : Text::ToMusicSelect);
}

// ---- the exits

Task<> LiveResultCommonModule::LeaveAsync(std::function<Task<>()> exit) {
    if (std::exchange(_isLeaving, true))
        co_return;
    const Disposing done(Disposable([this] { _isLeaving = false; }));
    co_await exit();
}

Task<> LiveResultCommonModule::BackSceneAsync(Data data) {
    const auto live = data->LiveStartInfo;
    std::string target(live->BackSceneType ? live->BackSceneType->ShortName() : "");
    if (target == "PrivateMultiMatchingPresenter" && live->IsRaid() && !IsValidTerm(*live->RaidBossMaster)) {
        co_await Popup().ShowOkPopupAsync(Text::RaidBossFinished);
        target = "RaidBossSelectPresenter";
        live->BackSceneType = ComponentClass::Find(target);
    }
    DeepLinkManager::SetEnabled(true);
    if (live->GoToOthersDjBoothOndemand() || co_await BackToScreenAsync(target))
        co_return;
    if (target == "ClubPresenter")
        co_await ClubPresenter::BackToAsync();
    else if (target == "MissionTopPresenter")
        MissionTopPresenter::Load(MissionCategory::Daily);
    else if (target == "GradeSelectPresenter") // the player came from the missions, and can collect the reward there
        co_await SceneManager::LoadSceneAsync<GradeSelectPresenter>();
    else
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

Task<> LiveResultCommonModule::ReturnToChallengeAsync(Data data) {
    if (HasUnlockedMusic(*data))
        co_await ShowUnlockedMusicAsync(*data->LiveResult.Inventory->Musics.begin());
    co_await BackSceneAsync(data);
}

Task<> LiveResultCommonModule::GoHomeAsync(Data data) {
    if (Player::Data()->TutorialPhase == TutorialPhase::FinishLiveResultVersion2 &&
        !std::exchange(_hasReadModeAdv, true))
        co_return co_await ShowTutorialModeAsync();
    if (IsPlayDefaultBGM)
        SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
    co_await PlayLiveResultAdvAsync(data);
    if (TutorialManager::IsTutorialInProgress() && TutorialManager::IsTutorialV2() &&
        data->LiveStartInfo->IsTutorialLesson)
        co_return co_await TutorialFlows::OpenTutorialFormalLiveV2Async();
    DeepLinkManager::SetEnabled(true);
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

Task<> LiveResultCommonModule::ShowTutorialModeAsync() {
    co_await TutorialFlows::PlayAdvVersion2Async(Player::Data()->UnitSurveyResultId, true, TutorialActionType::None);
    _tutorialHomeButton->GetComponentInChildren<Label>()->SetText(ToText(Text::ToHome));
    co_await TipsPopUp::ShowAsync(Text::Help, "ondemand/tips/FinishTutorialLiveAfter_{0:00}.jpg", true, nullptr,
                                  nullptr, TutorialActionType::ReadPostLiveTipsV2);
    const auto popup = co_await PopupCreator::CreateAsync<TutorialLiveModePopup>();
    popup->ShowAsync().Forget();
}

Task<> LiveResultCommonModule::PlayLiveResultAdvAsync(Data data) {
    if (TutorialManager::IsTutorialInProgress() && TutorialManager::IsTutorialV1())
        co_return co_await TutorialFlows::OnFinishLiveV1Async();
    if (data->LiveStartInfo->IsRehearsal || data->LiveStartInfo->IsGrowth())
        co_return;
    const auto cards = GetDeckCards(*data->LiveStartInfo);
    const auto stories = FindStories(cards);
    if (stories.empty())
        co_return;
    ADVCommandCreateLive2DCharacterZav::ClothCards = cards;
    std::vector<Episode> episodes{
        Player::GetOrCreateEpisode(EpisodeCategory::LiveResult, Zarodor::Extensions::RandomOrDefault(stories))};
    try {
        co_await AdvPlayer::PlayImmediatelyAsync(std::move(episodes));
    } catch (const OperationCanceled&) {
        throw;
    } catch (...) { // the way home does not depend on the story
        co_return Scheduler::ReportUnobserved(std::current_exception());
    }
    if (!SceneManager::IsLoading()) // after a refused call, the story player has already begun to load home
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
    throw OperationCanceled();
}

Task<> LiveResultCommonModule::GoToEventAsync(Data) {
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    if (!event) {
        co_await Popup().ShowOkPopupAsync(Text::NoEventAvailableNow);
        co_return co_await SceneManager::LoadSceneAsync<HomePresenter>();
    }
    DeepLinkManager::SetEnabled(true);
    co_await EventTopPresenter::BackToAsync(event);
}

Task<> LiveResultCommonModule::PlayAgainAsync(Data data) {
    if (SceneManager::ExistsInStack<SingleMusicSelectPresenter>())
        SceneManager::DropSceneStack(
            [](const ComponentClass& type) { return &type == &ClassOf<SingleMusicSelectPresenter>(); });
    const auto live = data->LiveStartInfo;
    live->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    DeepLinkManager::SetEnabled(true);
    return SceneManager::LoadSceneAsync<LiveDeckSelectPresenter>(
        [live](LiveDeckSelectPresenter& screen) { return screen.InitializeAsync(live); });
}

Task<> LiveResultCommonModule::GoToLiveModeAsync(Data) {
    DeepLinkManager::SetEnabled(true);
    return SceneManager::BackToAsync<LiveModeSelectPresenter>();
}

Task<> LiveResultCommonModule::GoToSugorokuMapAsync(Data) { NotBuilt("the map of the board game"); }

} // namespace Zav
