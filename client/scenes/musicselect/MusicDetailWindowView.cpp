/*
 * Fills the song detail panel from the selected chart and runs its music video switch.
 * `OnSelectChart` stores the chart in `_currentModel` first; the record, the decide buttons and
 * the video state are then drawn from that one pointer. The click streams hand the same pointer to
 * the host, which decides what a press does. The video switch is handled here instead: it saves
 * the choice per song and may first offer an exchange or a download.
 */
#include "client/scenes/musicselect/MusicDetailWindowView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MovieModeSaveData.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/shops/ExchangeShopTopPresenter.h"
#include "client/ui/controls/ClickableTimeLimitedPrimaryButton.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/PartialFullComboIcon.h"
#include "client/ui/download/DownloadModule.h"
#include "client/ui/music/ChartDifficultySelector.h"
#include "client/ui/music/ClearInfoView.h"
#include "client/ui/music/MusicDetailViews.h"
#include "client/ui/music/ScoreText.h"

COMPONENT(Zav::MusicDetailWindowView)

namespace Zav {
namespace {

using Zarodor::AssetManagement::RevisionManager;

// Saves only when the set really changes: `insert(...).second` is false for an id that is already
// present, and `erase` returns 0 for one that is absent. `UpdateMovieMode` can therefore call this
// at each refresh without writing each time.
void SaveMovieMode(int musicId, bool isOn) {
    auto& saved = MovieModeSaveData::Instance();
    if (isOn ? saved.OnMusicIds.insert(musicId).second : saved.OnMusicIds.erase(musicId) > 0)
        saved.Save();
}

/// Returns whether the video is on the device afterwards.
Task<bool> OfferDownloadAsync(MusicMaster::Row music) {
    // An empty list means that nothing has to be fetched, so the player is not asked.
    auto files = RevisionManager::Instance().GetNeedsDownloadFiles({music->MoviePath()});
    if (files.empty())
        co_return true;
    // `files[0]` exists because of the check above. Its size must be read before the list is moved
    // into the download.
    if (!co_await Popup().ShowOkCancelPopupAsync(Format(DefinedGameTextType::MVDownloadConfirm, ToMB(files[0].Size))))
        co_return false;
    co_await DownloadModule::DownloadAsync(
        std::move(files), {.UIType = DownloadUIType::Tips, .TipsTiming = LoadingTipsTimingCategory::MusicSelect});
    // Asks again, because the end of the download does not prove that the file arrived. If it is
    // still listed, the result is false and the caller leaves the video mode off.
    co_return RevisionManager::Instance().GetNeedsDownloadFiles({music->MoviePath()}).empty();
}

/// Prefers an offer that the player can pay with tickets, then one without tickets, then the first.
ExchangeItemMaster::Row FindMovieOffer(int musicId) {
    const int tickets = Player::GetStockNum(MusicDetailWindowView::MovieSelectTicketId, true);
    ExchangeItemMaster::Row first, withoutTickets;
    for (const auto& offer : ExchangeItemMaster::GetList()) {
        // Skips rewards other than videos, videos of other songs, and offers outside their
        // exchange period.
        if (offer->RewardCategory != RewardCategory::Movie || offer->RewardId != musicId ||
            !offer->IsExchangeableTerm(DateTimeHelper::Now()))
            continue;
        const auto costs = offer->GetRequiredStocks();
        const auto cost =
            std::ranges::find(costs, MusicDetailWindowView::MovieSelectTicketId, &std::pair<int, int>::first);
        // The first payable ticket offer ends the search. With 3 tickets, an offer for 5 is passed
        // over and one for 3 is returned.
        if (cost != costs.end() && cost->second <= tickets)
            return offer;
        // The null checks here and on `first` keep the earliest match, in the order of the master
        // list.
        if (cost == costs.end() && !withoutTickets)
            withoutTickets = offer;
        if (!first)
            first = offer;
    }
    // At this point no ticket offer is payable. `first` may then be one that costs too many
    // tickets, and it is null if no offer matched at all.
    return withoutTickets ? withoutTickets : first;
}

// Never turns the video mode on. The player learns that the video is locked and can go to the
// shop, which opens at the found offer; without an offer the dialog can only be closed.
Task<> OfferExchangeAsync(int musicId) {
    using enum DefinedGameTextType;
    const Popup popup(MVLocked);
    const auto offer = FindMovieOffer(musicId);
    if (!offer)
        co_await popup.ShowOkPopupAsync(MVNotUnlocked, Close);
    else if (co_await popup.ShowOkCancelPopupAsync(MVNotUnlocked, Close, ToExchangeShop))
        OpenScreenAsync<ExchangeShopTopPresenter>(offer->Exchange(), nullptr, offer->Id).Forget();
}

} // namespace

// `_unlockText` may be absent from a layout, so it has to be checked before use.
DEFINE_FIELDS(MusicDetailWindowBase, _jacket, _decideButton, _decideButtonText, _musicName, _unitName,
              _musicCategoryLabel, _buyButton, _bpm, _buyText, _musicLockedText, optional(_unlockText))

MusicDetailWindowBase::ChartStream MusicDetailWindowBase::ChartsOf(const Stream<>& clicks) const {
    // The filter comes before the sound, so a click without a selection stays silent. The chart is
    // read at the time of the click, not when the stream is created.
    return AddSE(clicks.Where([this](Unit) { return _currentModel != nullptr; })).Select([this](Unit) {
        return _currentModel;
    });
}

void MusicDetailWindowBase::OnSelectChart(std::shared_ptr<ChartModel> model) {
    // Stored first, because `IsOwned()` and the unlock checks below dereference it.
    _currentModel = std::move(model);
    const auto music = _currentModel->Master->Music();
    // Taken once and shared by both marquees, so that they belong to the same selection.
    const CancellationToken token = _loopTextCanceller.Token();
    PlayMarquee(*_musicName, music->Name, token);
    PlayMarquee(*_unitName, music->UnitName(), token);
    _musicCategoryLabel->Show(music->Category);
    _bpm->SetText(Format("{0}", music->MusicBpm));

    const bool isOwned = IsOwned();
    // An owned song shows the decide button. Any other song shows the buy button and the locked
    // text: with `_buyText` if there is no unlock info, or with `_unlockText` and the text of the
    // condition if there is.
    const auto unlock = _currentModel->GetMusicUnlockInfo();
    SetActiveFromParent(*_decideButton, isOwned);
    _decideButton->SetInteractable(_currentModel->IsUnlocked());
    _buyButton->gameObject().SetActive(!isOwned);
    _buyText->gameObject().SetActive(!unlock);
    if (_unlockText)
        _unlockText->SetActive(unlock.has_value());
    _musicLockedText->gameObject().SetActive(!isOwned);
    _musicLockedText->SetText(unlock ? unlock->Text : "");
}

// The first two buttons get their sound here because their accessors return the bare clicks.
// `ChartsOf` adds the sound for the video button and drops clicks before a selection, so
// `ToggleMovieModeAsync` can rely on `_currentModel`.
void MusicDetailWindowView::Awake() {
    AddSE(_achieveButton->OnClick());
    AddSE(_scoreRankingButton->OnClick());
    ChartsOf(_movieModeButton->OnClick()).Subscribe([this] { ToggleMovieModeAsync().Forget(); });
}

Stream<ChartDifficulty> MusicDetailWindowView::OnChangeDifficulty() const {
    return _difficultySelector->OnChangeDifficulty();
}

const Stream<>& MusicDetailWindowView::OnUpdateFavorite() const { return _favoriteButton->OnUpdate(); }

MusicDetailWindowView::ChartStream MusicDetailWindowView::OnClickTimeLimitedDecideButton() const {
    return ChartsOf(_timeLimitedDecideButton->OnClick());
}

// An expiry is no click, so it bypasses `ChartsOf` and its sound. `ShowDecideButtons` starts the
// countdown, and by then a chart is set.
MusicDetailWindowView::ChartStream MusicDetailWindowView::OnTimeLimitReached() const {
    return _timeLimitedDecideButton->OnTimeLimitReached().Select([this](Unit) { return _currentModel; });
}

void MusicDetailWindowView::OnSelectChart(std::shared_ptr<ChartModel> model) {
    // Must come first, as it sets `_currentModel` for the steps below. `model` is empty after the
    // move.
    MusicDetailWindowBase::OnSelectChart(std::move(model));
    const ChartMaster& chart = *_currentModel->Master;
    _jacket->SetDataRating(chart);
    ShowRecord();
    // Must follow the base call, because it overrides the visibility that the base gave the decide
    // button.
    ShowDecideButtons();
    _difficultySelector->SetData(chart);
    _favoriteButton->SetData(chart.MusicPrimaryKey);
    UpdateMovieMode();
    _lessonHideObject->SetActive(!chart.Music()->IsLesson());
    // Enabled only if the achievement master has a row for this chart's `AchieveId`.
    _achieveButton->SetInteractable(ChartAchieveMaster::Any([&](auto& row) { return row->Id == chart.AchieveId; }));
    for (const auto& object : _disableInFirstTutorial)
        object->SetActive(!TutorialManager::IsTutorialInProgress());
    if (TutorialManager::IsTutorialInProgress()) // the tutorial's instruction refers to the button as OK
        _decideButtonText->GetComponent<Label>()->SetText(ToText(DefinedGameTextType::OK));
    SetScoreRankingButtonViewAsync().Forget();
}

// Completes before it returns, so a caller that forgets the task misses nothing.
Task<> MusicDetailWindowView::SetScoreRankingButtonViewAsync() {
    _scoreRankingButton->gameObject().SetActive(true);
    return Done();
}

void MusicDetailWindowView::ShowRecord() {
    const ClearInfo& record = *_currentModel->ClearInfo;
    const auto type = ScoreViewType ? ScoreViewType->CurrentType() : Shared::ScoreViewType::Score;
    _scoreRankIcon->SetUp(_currentModel.get(), type);
    _bestScore->SetInt(&record, type, "---");
    _comboRankIcon->SetUp(record.ComboRank, record.ClearRank, ComboRankViewType::Rank);
    // A combo below 1 counts as no record and is shown as dashes, not as 0.
    _bestCombo->SetText(record.MaxCombo < 1 ? "---" : std::to_string(record.MaxCombo));
    _clearRankIcon->SetData(record.ClearRank);
    _partialFullComboIcon->SetData(int(record.PartialFullCombo));
    _comboCountPanel->SetActive(!IsFullCombo(record.ClearRank));
}

void MusicDetailWindowView::ShowDecideButtons() {
    const ChartMaster& chart = *_currentModel->Master;
    const bool isPlayable = _currentModel->IsUnlockedChart();
    _difficultyLockedText->gameObject().SetActive(!isPlayable);
    _difficultyLockedText->SetText(isPlayable ? "" : _currentModel->ChartUnlockConditionText());

    // Applies to owned Vantic charts other than the Vantic lesson. While such a chart is locked,
    // the normal button stays visible with `_lockedDecideText`; once it is playable, `countsDown`
    // hides that button and shows the time-limited one instead.
    const bool takesTicket = IsOwned() && chart.Difficulty == ChartDifficulty::Vantic && !chart.IsVanticLesson();
    const bool countsDown = takesTicket && isPlayable;
    _decideButtonText->SetActive(!takesTicket);
    _lockedDecideText->SetActive(takesTicket);
    SetActiveFromParent(*_decideButton, IsOwned() && !countsDown);
    _timeLimitedDecideButton->gameObject().SetActive(countsDown);
    // Every other case stops the timer. Otherwise the countdown of the previous chart would run
    // on, and its expiry would be published with the newly selected chart.
    if (countsDown && _currentModel->PlayableLimitDateTime)
        _timeLimitedDecideButton->StartTick(*_currentModel->PlayableLimitDateTime);
    else
        _timeLimitedDecideButton->StopTick();
}

void MusicDetailWindowView::SetMovieModeButtonActive(bool isActive) {
    _isMovieModeButtonActive = isActive;
    // Takes effect even before the first selection, when `UpdateMovieMode` returns early. With a
    // selection, that call also hides the button for a song without a video.
    _movieModeButton->gameObject().SetActive(isActive);
    UpdateMovieMode();
}

void MusicDetailWindowView::HideVantic() { _difficultySelector->HideVantic(); }

void MusicDetailWindowView::UpdateMovieMode() {
    if (!_currentModel)
        return;
    const auto music = _currentModel->Master->Music();
    _movieModeButton->gameObject().SetActive(music->HasMovie && _isMovieModeButtonActive);
    // If the video file is no longer on the device, the saved choice is removed, so the mode stays
    // off until the player turns it on again.
    if (music->HasMovie && RevisionManager::Instance().IsNotExistsDownloadedFileAndUpdateList(music->MoviePath()))
        SaveMovieMode(music->Id, false);
    // Read after the possible removal above, so that the icons show the new state.
    const bool isOn = _currentModel->IsMovieMode();
    _movieOnObject->SetActive(isOn);
    _movieOffObject->SetActive(!isOn);
}

// Turns the mode on only if the player has the video and its file is on the device. `music` is
// kept across the waits, so the choice is saved for the song whose switch was pressed, even if
// another one is selected meanwhile.
Task<> MusicDetailWindowView::ToggleMovieModeAsync() {
    const auto music = _currentModel->Master->Music();
    if (_currentModel->IsMovieMode())
        SaveMovieMode(music->Id, false);
    else if (!Player::HasMovie(*music))
        co_await OfferExchangeAsync(music->Id);
    else if (co_await OfferDownloadAsync(music))
        SaveMovieMode(music->Id, true);
    // The panel may be gone after a dialog or a download. Saving does not need it, but this
    // refresh does.
    if (IsAlive())
        UpdateMovieMode();
}

} // namespace Zav
