/*
 * Runs the score screen after a live. InitializeInternalAsync prepares the views and subscribes to
 * the buttons, OpenAsync starts the character beside the opening, and FinishOpenAsync then plays
 * the sequence step by step: count-up, full combo, song strip, achievements, further popups, and
 * last the buttons. The animations share one cancellation source, which the skip button cancels.
 * Showing the achievements also stores the new records in the chart models, so that step changes
 * data as well as the screen. GoOnAsync asks the live's mode which screen follows.
 */
#include "client/live/results/score/LiveResultScorePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/live/LiveMode.h"
#include "client/data/music/ChartModel.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/results/LiveResultDebugStarterBase.h"
#include "client/live/results/SubmitScoreLogPopUp.h"
#include "client/live/results/exp/LiveResultExpPresenter.h"
#include "client/live/results/score/LiveResultMultiScorePopup.h"
#include "client/live/results/score/LiveResultScoreView.h"
#include "client/live/results/score/ManualModeRecommendPopup.h"
#include "client/live/score/LiveModel.h"
#include "client/scenes/club/djbooth/MedleyEditListPopup.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/music/AchieveListPopUp.h"
#include "client/ui/music/MedleyChartView.h"
#include "client/ui/music/MusicSelectParts.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stamps/StampCardPopup.h"
#include "client/ui/support/ReviewPopup.h"
#include "engine/core/Text.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/MusicListMasters.h"
#include "shared/services/IDJBoothService.h"
#include "shared/services/IFriendService.h"

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

/// The buttons of the score screen, which appear after its animations.
class LiveResultScoreButtonsView : public Component {
  public:
    // Decides once which buttons exist for this result. The whole group stays invisible and cannot
    // be pressed until ShowAsync.
    void Initialize(bool isMulti, const LiveResultData& data) {
        _canvasGroup->SetAlpha(0);
        _canvasGroup->SetInteractable(false);
        _multiScoreButton->gameObject().SetActive(isMulti);
        _achieveButton->gameObject().SetActive(!data.LiveResult.ClearInfos.empty());
        _saveMedleyButton->gameObject().SetActive(data.IsMedley() && !data.IsMyDJBoothMedley() &&
                                                  Player::Data()->TutorialPhase == TutorialPhase::None);
        // The button stays visible but cannot be pressed if even one song of the medley is outside
        // its term.
        _saveMedleyButton->SetInteractable(std::ranges::all_of(
            data.LiveStartInfo->Charts, [](auto& chart) { return IsValidTerm(*chart->Master->Music()); }));
        _showDanDetailButton->gameObject().SetActive(data.IsGradeTotal());
    }

    Tween ShowAsync() {
        // The buttons react from the start of the fade, not from its end.
        _canvasGroup->SetInteractable(true);
        return FadeTo(*_canvasGroup, 1, FadeModuleBase::FadeTime);
    }

    const Event<>& OnClickAchieveButton() const { return _achieveButton->OnClick(); }
    const Event<>& OnShare() const { return _shareButton->OnClick(); }
    const Event<>& OnMultiScore() const { return _multiScoreButton->OnClick(); }
    const Event<>& OnSaveMedley() const { return _saveMedleyButton->OnClick(); }
    const Event<>& OnDanDetail() const { return _showDanDetailButton->OnClick(); }

    FIELDS(own(_canvasGroup), _achieveButton, _shareButton, _multiScoreButton, _saveMedleyButton, _showDanDetailButton)

  private:
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Button> _achieveButton, _shareButton, _multiScoreButton, _saveMedleyButton, _showDanDetailButton;
};

/// The songs of a medley or of a finished grade run.
class LiveResultMedleyView : public LiveResultAnimationPanelBase {
  public:
    Task<> AnimateAsync(const std::vector<LiveRunSong>& songs, CancellationToken token) {
        // Runs over the views and not the songs. A view past the end of the list gets a default
        // entry, and a view for which no chart is found is hidden; songs beyond the last view are
        // not shown.
        for (size_t i = 0; i < _chartViews.size(); ++i) {
            const LiveRunSong song = i < songs.size() ? songs[i] : LiveRunSong();
            const auto chart = ChartMaster::GetOrDefault(song.ChartId);
            _chartViews[i]->gameObject().SetActive(chart != nullptr);
            // The views load on their own, so the strip's animation does not wait for them.
            if (chart)
                _chartViews[i]->SetDataAsync(*chart, false, true, song.IsSecret).Forget();
        }
        return ShowAsync(true, std::move(token));
    }

    MORE_FIELDS(LiveResultAnimationPanelBase, _chartViews)

  private:
    std::vector<Ptr<MedleyChartView>> _chartViews;
};

class LiveResultScoreDebugStarter : public LiveResultDebugStarterBase<LiveResultScorePresenter> {};

namespace {

/// The text for sharing a result: the song, the result and a link to the game.
constexpr const char* ShareLiveResultBase = "{1}\n{2}\nZanvo Vantic Mix → {0}\n#ZanvoVanticMix";

Live2DUIChatCategory GetChatCategory(ClearRank rank) {
    using enum Live2DUIChatCategory;
    // Full combos are sorted out first, so the last line only has to tell a normal clear from the
    // rest.
    if (IsFullCombo(rank))
        return IsPerfectFullCombo(rank) ? LiveResultPerfectFullComboClear : LiveResultFullComboClear;
    return rank == ClearRank::Normal ? LiveResultClear : LiveResultFailed;
}

// A high score changes the text only for a normal clear; a full combo or a failed live is
// announced the same way with or without it.
Text GetShareStatus(ClearRank rank, bool isHighScore) {
    switch (rank) {
    case ClearRank::NotClear:
        return Text::ShareLiveResultPlay;
    case ClearRank::Normal:
        return isHighScore ? Text::ShareLiveResultClearHighScore : Text::ShareLiveResultClear;
    case ClearRank::GreatFullCombo:
        return Text::ShareLiveResultClearGreatFullCombo;
    case ClearRank::PerfectFullCombo:
        return Text::ShareLiveResultClearPerfectFullCombo;
    default:
        return Text::ShareLiveResultClearFullCombo;
    }
}

// What one chart brings to the achievement popups. It holds the new record itself, so it does not
// depend on the chart model later.
struct ChartAchieves {
    ChartMaster::Row chart;
    std::shared_ptr<ClearInfo> record;
    std::vector<AchieveInfo> achieves;
    bool hasNew = false;
};

/// Compares each chart's record with the new one, then stores the new one. Adds the newly earned rewards to `rewards`.
std::vector<ChartAchieves> AdoptRecords(const LiveResultData& data, std::vector<Reward>& rewards) {
    std::vector<ChartAchieves> charts;
    std::set<int> seen;
    for (const auto& chart : data.LiveModel->Charts) {
        const auto record = GetOrDefault(data.LiveResult.ClearInfos, chart->Master->Id);
        // A chart without a new record keeps its old one and is left out of the list.
        if (!record)
            continue;
        // Swaps the record before the check for duplicates, so if a medley has the same chart
        // twice, both models get the new record but the chart is listed and rewarded once. On a
        // second call the old and the new record are the same object.
        const auto before = std::exchange(chart->ClearInfo, record);
        if (!seen.insert(chart->Master->Id).second)
            continue;
        charts.push_back({chart->Master, record, chart->Master->GetAchieves(before.get(), record.get())});
        for (const auto& [row, state] : charts.back().achieves)
            if (state == AchieveState::JustComplete) {
                charts.back().hasNew = true;
                rewards.push_back({RewardCategory::Stock, row->RewardStockId, row->RewardAmount});
            }
    }
    return charts;
}

// Takes the entry by value, so the coroutine has its own copy while the popup is open.
Task<> ShowAchievesAsync(ChartAchieves entry) {
    co_await ShowPopupAndWaitAsync<AchieveListPopUp>(entry.chart, entry.achieves, entry.record);
}

} // namespace

DEFINE_FIELDS(LiveResultScorePresenter, _characterImage, _scoreView, _medleyView, _buttonsView, _scoreViewType, _grays,
              _skipAnimationButton)

std::vector<Zarodor::Scene::ModuleField> LiveResultScorePresenter::GetModuleFields() {
    return JoinModuleFields({_background, _characterModule}, LiveResultPresenterBase::GetModuleFields());
}

Task<> LiveResultScorePresenter::InitializeInternalAsync() {
    _displayMode = CharacterDisplayMode(Option::Current().CharacterDisplayInResultIndex);
    // The card image needs both the display option and at least one card in the result; otherwise
    // the image object is switched off.
    const bool showsCard = _displayMode == CharacterDisplayMode::Card && !_data->LiveResult.Cards.empty();
    _characterImage->gameObject().SetActive(showsCard);
    if (showsCard)
        co_await TryAsync([this] {
            return BindAsync(LoadTransparentImageAsync(*_data->LiveResult.Cards.front()), *_characterImage,
                             DestroyToken(), true);
        });

    // Cancels the token shared by the count-up, the full combo animation, the song strip and the
    // delay before achievement popups, so one tap shortens all that remain.
    _skipAnimationButton->OnClick().Subscribe([this] { _animationCts.Cancel(); });
    _skipAnimationButton->gameObject().SetActive(true);
    _commonModule->OnTapNext().Subscribe([this] { GoOnAsync().Forget(); }).AddTo(*this);
    _scoreView->Initialize();
    _medleyView->Initialize();
    // A client in the holder marks a live played in a room and brings up the button for the
    // members' scores.
    _buttonsView->Initialize(_holder->Client != nullptr, *_data);
    ListenToButtons();
    const LiveStartInfo& live = *_data->LiveStartInfo;
    const auto run = live.Mode().GetRun(live);
    // Greys out the places of a grade run that were not reached. If the run has 3 songs and the
    // third was not reached, index 2 is covered, and so is each index from 3 on. The size is
    // tested first, so that run is not read past its end.
    for (size_t i = 0; i < _grays.size(); ++i)
        _grays[i]->gameObject().SetActive(_data->IsGradeTotal() && (i >= run.size() || !run[i].IsReached));
}

namespace {

Task<> SaveMedleyAsync(Ptr<MedleyEditListPopup> popup, std::shared_ptr<const LiveResultData> data) {
    popup->SetTitle(Text::SetlistSave);
    std::vector<int> musicIds;
    for (const auto& chart : data->LiveModel->Charts)
        musicIds.push_back(chart->Master->Music()->Id);
    // The added entries are 0. A longer list would be cut to the same length.
    musicIds.resize(DJBoothMedley().MusicIds.size()); // the medley of an event may be shorter, and leaves slots empty
    auto club = co_await ApiClient::Create<IDJBoothService>().GetUserClubAsync(Player::Data()->Profile->Id);
    co_await popup->ShowAsync(std::make_shared<UserClubResponse>(std::move(club)), 0, musicIds);
}

} // namespace

// The score type is read when a button is pressed, not when it is subscribed, so the popups follow
// the type chosen at that moment.
void LiveResultScorePresenter::ListenToButtons() {
    AddSE(_buttonsView->OnShare()).Subscribe([this] { ShowShareResultPopup(*_data->LiveModel->FirstChart()->Master); });
    // Passing false shows the achievements of all charts with a record, and without the delay.
    AddSE(_buttonsView->OnClickAchieveButton()).Subscribe([this] { ShowAchievePopupAsync(false).Forget(); });
    SetShowPopup<LiveResultMultiScorePopup>(AddSE(_buttonsView->OnMultiScore()),
                                            [this](LiveResultMultiScorePopup& popup) {
                                                return popup.ShowAsync(_holder, _data, _scoreViewType->CurrentType());
                                            });
    AddSE(_buttonsView->OnDanDetail()).Subscribe([this] {
        _data->LiveStartInfo->Mode().ShowRunAsync(_scoreViewType->CurrentType()).Forget();
    });
    // Captures the result data and not the presenter, so saving keeps the data alive by itself.
    SetShowPopup<MedleyEditListPopup>(AddSE(_buttonsView->OnSaveMedley()), [data = _data](MedleyEditListPopup& popup) {
        return SaveMedleyAsync(popup, data);
    });
}

Task<> LiveResultScorePresenter::OpenAsync() {
    // Started without waiting for it, so that loading the character does not hold up the opening
    // of the screen.
    if (_displayMode == CharacterDisplayMode::Live2D && !_data->LiveResult.Cards.empty())
        TryAsync([this] { return ShowCharacterAsync(); }).Forget();
    return LiveResultPresenterBase::OpenAsync();
}

Task<> LiveResultScorePresenter::ShowCharacterAsync() {
    // The first card of the result is the leader. OpenAsync has made sure that there is one.
    const FavoriteCardHelper::Candidate leader{_data->LiveResult.Cards.front(), true};
    // The message depends on the clear rank; its window is hidden once ShowAsync is done, and the
    // character is left in place.
    co_await _characterModule->ShowAsync(leader, GetChatCategory(_data->LiveModel->ClearRank()),
                                         Live2DUIPosition::Left);
    co_await _characterModule->HideMessageWindowAsync();
}

// ---- the sequence

Task<> LiveResultScorePresenter::FinishOpenAsync() {
    const auto live = _data->LiveStartInfo;
    const bool isFullCombo = IsFullCombo(_data->LiveModel->ClearRank());
    // Read before the step is reported and kept for the whole sequence, so later checks do not
    // depend on how far the tutorial has moved on meanwhile.
    const bool isTutorial = TutorialManager::IsTutorialInProgress();
    ReportTutorialStep(TutorialStep::Score);

    // From here each step is awaited before the next begins, so no two popups of the sequence
    // compete for the screen.
    co_await TryAsync([this] { return CountUpAsync(); });
    // Plays only when the previous clear rank was not yet a full combo; repeating one does not
    // bring the animation back.
    if (isFullCombo && !IsFullCombo(_data->PrevClearRank))
        co_await TryAsync([this] { return _commonModule->PlayFullComboAnimationAsync(_animationCts.Token()); });
    co_await TryAsync([this] { return ShowSongStripAsync(); });
    // Passing true limits the popups to charts with something newly completed. This call is also
    // what stores the new records.
    co_await TryAsync([this] { return ShowAchievePopupAsync(true); });
    if (!_data->LiveResult.ClearInfos.empty())
        co_await TryAsync([this] { return _commonModule->ShowMedleyAchievePopupAsync(_data); });
    co_await TryOnceAsync("stamp cards", [this] { return ShowStampCardsAsync(); });
    co_await TryOnceAsync("comment", [this] { return ShowDJBoothScoreLogPopupAsync(); });
    // The review popup is offered only after a full combo, and never during the tutorial.
    if (!isTutorial && isFullCombo)
        co_await TryAsync(ReviewPopup::OpenAsync);
    // Offers manual mode only to a player who used simple mode without full auto.
    if (!isTutorial && live->IsSimpleMode && !AssistOption::Current().IsFullAuto)
        co_await TryOnceAsync("manual mode", ManualModeRecommendPopup::OpenAsync);
    co_await TryAsync([this] { return LiveResultPresenterBase::FinishOpenAsync(); });

    // The steps that can be skipped are over, so the skip button goes before the real buttons fade
    // in.
    _skipAnimationButton->gameObject().SetActive(false);
    _buttonsView->ShowAsync();
    // The ways out appear here only if the mode has no further screen for this result.
    if (live->Mode().GetNextStep(_data->LiveResult) == LiveResultStep::Exits)
        _commonModule->ShowBackButtons(_data);
    co_await _commonModule->ShowNextAsync().Wait();
}

// A high score needs a new record, a live played outside a room, a single song and a mode whose
// rules keep high scores. CountUpAsync passes the answer on to the score view.
bool LiveResultScorePresenter::ShowsHighScore() const {
    const LiveStartInfo& live = *_data->LiveStartInfo;
    return !_data->LiveResult.ClearInfos.empty() && !_holder->Client && !live.IsMedley() &&
           live.Mode().GetRules(live).HasHighScore;
}

Task<> LiveResultScorePresenter::CountUpAsync() {
    // Subscribed before the count-up starts, so a change of score type during the animation also
    // updates the rank.
    _scoreViewType->OnChange()
        .Subscribe(
            [this](ScoreViewType type) { _commonModule->ShowScoreRank(*_data, type, false, _data->IsGradeTotal()); })
        .AddTo(*this);
    const auto total = _data->LiveStartInfo->Mode().GetTotal();
    return _scoreView->AnimateAsync(_data, ShowsHighScore(), total, _data->IsGradeTotal(), _animationCts.Token());
}

Task<> LiveResultScorePresenter::ShowSongStripAsync() {
    const LiveStartInfo& live = *_data->LiveStartInfo;
    std::vector<LiveRunSong> songs;
    // A finished grade run shows all its songs, with the secret flag of each. A medley lists the
    // charts just played, but only where the main score type is Score.
    if (_data->IsGradeTotal())
        songs = live.Mode().GetRun(live);
    else if (_data->IsMedley() && _data->MainScoreType() == ScoreViewType::Score)
        for (const auto& chart : _data->LiveModel->Charts)
            songs.push_back({chart->Master->Id});
    // For a single song the list is empty, and the step ends at once without showing the strip.
    return songs.empty() ? Done() : _medleyView->AnimateAsync(songs, _animationCts.Token());
}

// Called with true by the opening sequence and with false by the achievement button. Either way
// the popups come one after another, followed by the list of rewards.
Task<> LiveResultScorePresenter::ShowAchievePopupAsync(bool isSkip) {
    // Taken before the first wait, so it can still be asked after the presenter has been
    // destroyed.
    const CancellationToken destroyed = DestroyToken();
    std::vector<Reward> rewards;
    // AdoptRecords runs once, before the first round, so rewards already holds what all charts
    // have earned when the first popup opens.
    for (const ChartAchieves& entry : AdoptRecords(*_data, rewards)) {
        if (isSkip && !entry.hasNew)
            continue;
        if (isSkip) // time to read the score; without `isSkip` the player has pressed the button and expects no delay
            co_await DelayOrSkipAsync(AchievePopupDelayMillisecond, _animationCts.Token());
        // The screen may have been closed during the delay; this ends the method before another
        // popup opens.
        destroyed.ThrowIfCanceled();
        // Asks about the rewards of the whole live, not of this chart, so one rewarded chart gives
        // every popup shown its sound.
        if (!rewards.empty())
            SoundPlayer::SE().Play(OutgameSE::LiveResultAchieved);
        co_await TryAsync([&] { return ShowAchievesAsync(entry); });
    }
    co_await RewardListPopup::ShowAsync(Text::AchievedRewards, "", std::move(rewards));
}

Task<> LiveResultScorePresenter::ShowStampCardsAsync() {
    if (_data->LiveResult.UpdatedStampCards.empty())
        co_return;
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<StampCardPopup>();
    co_await popup->ShowWithGetAnimationAsync(_data->LiveResult.UpdatedStampCards);
}

Task<> LiveResultScorePresenter::ShowDJBoothScoreLogPopupAsync() {
    const auto booth = _data->LiveStartInfo->DJBoothData;
    // The order matters: the server is asked only if the medley comes from a booth that is not the
    // player's own. If comments are disabled for the booth's owner, no popup appears.
    if (!booth || _data->IsMyDJBoothMedley() ||
        co_await ApiClient::Create<IFriendService>().IsDisabledProfileAccessAsync(booth->UserIdx,
                                                                                  ProfileAccessType::DJBoothComment))
        co_return;
    co_await ShowPopupAndWaitAsync<SubmitScoreLogPopUp>(_data);
}

// ---- buttons

void LiveResultScorePresenter::ShowShareResultPopup(const ChartMaster& chartMaster) {
    const LiveStartInfo& live = *_data->LiveStartInfo;
    const ClearRank rank = _data->LiveModel->ClearRank();
    // Texts supplied by the mode take precedence, and then neither the song's template nor the
    // clear rank text is used.
    if (auto texts = live.Mode().GetShareTexts(live, rank); !texts.empty())
        return SocialConnectorHelper::ShareWithScreenshotAsync(ShareLiveResultBase, {}, {}, std::move(texts)).Forget();

    const auto music = chartMaster.Music();
    const std::string label = _data->IsMedley()
                                  ? live.GetMusicInfo().first
                                  : Format(Text::PrefixedName, ToUpper(ToText(chartMaster.Difficulty)), music->Name);
    const auto special = ShareTemplateMaster::FirstOrDefault([&](auto& row) {
        return row->ShareSceneType == ShareType::LiveResult && row->ConditionId == music->Id && IsValidTerm(*row);
    });
    // A template for this song that is within its term replaces the standard text, unless its own
    // text is empty. Both are filled with the same arguments, so their placeholders must have the
    // same meaning.
    const std::string text = special && !special->ShareText.empty() ? special->ShareText : ShareLiveResultBase;
    SocialConnectorHelper::ShareWithScreenshotAsync(
        text, {}, {}, {label, ToText(GetShareStatus(rank, _scoreView->IsUpdateHighScore()))})
        .Forget();
}

// Asks the mode again at the moment of the tap. A further live of the same run and an event result
// have their own ways on.
Task<> LiveResultScorePresenter::GoOnAsync() {
    const LiveResultStep next = _data->LiveStartInfo->Mode().GetNextStep(_data->LiveResult);
    if (next == LiveResultStep::NextLive)
        return ContinueAsync([this] { return _data->LiveStartInfo->Mode().StartNextAsync(Ptr<IModule>(this, *this)); });
    if (next == LiveResultStep::EventResult)
        return ContinueToEventResultAsync();
    // Reached for every other step, so this is also where a step without a branch of its own ends
    // up.
    return ContinueToAsync<LiveResultExpPresenter>();
}

} // namespace Zav

// Registered at the end because all of these but the presenter are defined above and not in a
// header.
COMPONENT(Zav::LiveResultScoreButtonsView)
COMPONENT(Zav::LiveResultMedleyView)
COMPONENT(Zav::LiveResultScorePresenter)
COMPONENT(Zav::LiveResultScoreDebugStarter)
