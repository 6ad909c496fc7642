/*
 * Runs the stamp card popup in two modes that share one list of cards and one index into it.
 * Browsing renders a card with its stamps already in place and moves on with the next button.
 * Earning renders the card without its latest stamp, waits for a tap, plays the stamp and
 * completion animations, lists the rewards and only then reveals the buttons for going on or
 * closing. Both modes fill the list first, then connect the buttons, then render. Code that
 * resumes after a wait checks that the popup still exists before touching its controls.
 */
#include "client/ui/stamps/StampCardPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IHomeService.h"

COMPONENT(Zav::StampCardCell)
COMPONENT(Zav::StampCardPopup)

namespace Zav {

using Text = DefinedGameTextType;

DEFINE_FIELDS(StampCardCell, _stamp, _getStampAnim, _number, _reward)

void StampCardCell::Initialize(int itemSequence, int gotStampSequence) {
    Sequence = itemSequence;
    _number->SetText(std::to_string(itemSequence));
    _stamp->SetActive(gotStampSequence >= itemSequence);
}

// A slot without rewards, or whose first reward has no row, hides the reward icon altogether.
void StampCardCell::ShowReward(const StampCardItemMaster& item) {
    const auto reward = item.RewardIds.empty() ? nullptr : RewardMaster::GetOrDefault(item.RewardIds.front());
    _reward->gameObject().SetActive(reward != nullptr);
    if (!reward)
        return;
    _reward->SetIconAsync(reward->RewardId, true, reward->Category).Forget();
    _reward->SetNumText(reward->Amount);
}

// Not a coroutine itself: the sound starts as soon as this is called, and the returned task covers
// only the animation.
Task<> StampCardCell::PlayStampAnimationAsync(CancellationToken cancellationToken) {
    SoundPlayer::SE().Play(OutgameSE::StampCardGet);
    return PlayOrSkipAsync(_getStampAnim, std::move(cancellationToken));
}

// ---- shared by both modes

void StampCardPopup::SetCards(const Progress& response) {
    for (const StampCardProgressData& progress : response)
        if (auto master = StampCardMaster::GetOrDefault(progress.Id))
            _cards.push_back({std::move(master), progress.Sequence, progress.LeftCount});
    std::ranges::stable_sort(_cards, {}, [](const Entry& card) { return card.master->Order; });
}

// Relies on the last item having the highest sequence. With ten slots, sequence 10 is full and 9
// is not; a card without items never counts as full.
bool StampCardPopup::IsFull() const {
    const auto items = Current().master->GetItems();
    return !items.empty() && Current().sequence >= items.back()->Sequence;
}

// With `hiddenCloseButton` only the live button is connected. Browsing depends on this, because it
// adds its own handler to the next button, and a second one would advance the index twice per tap.
void StampCardPopup::CommonInitialize(bool hiddenCloseButton) {
    AddSE(_liveButton->OnClick()).Subscribe([this] { OpenLiveModesAsync().Forget(); });
    if (hiddenCloseButton)
        return;
    // One handler serves all three buttons: it advances while a card is left and otherwise closes
    // the popup, so the index never passes the last card.
    const auto goOn = [this] {
        if (!HasNextCard())
            return HideAsync().Forget();
        ++_index;
        ShowNextStampAsync().Forget();
    };
    for (const auto& button : {_closeButton, _nextButton, _fullscreenNextOrCloseButton})
        AddSE(button->OnClick()).Subscribe(goOn);
    AddSE(_skipAnimButton->OnClick()).Subscribe([this] {
        // Hidden at once, so that one tap skips one animation. Cancelling makes the animation jump
        // to its end, and the wait in `PlaySkippableAsync` then finishes normally.
        _skipAnimButton->gameObject().SetActive(false);
        _animationCanceller.Cancel();
    });
}

Task<> StampCardPopup::OpenLiveModesAsync() {
    co_await SceneManager::LoadSceneAsync<LiveModeSelectPresenter>();
    // The popup may be gone by the time the scene has loaded.
    if (IsAlive())
        co_await HideAsync();
}

// Rebuilds the picture, title and slots for the current card. With `forAnimation` the newest stamp
// is held back: at sequence 5, slots 1 to 4 are stamped and slot 5 stays open until
// `PressStampAsync` animates it.
Task<> StampCardPopup::RenderAsync(bool forAnimation) {
    // A copy, so that the rest of the method keeps to the same card even if the index moves during
    // the load.
    const Entry card = Current();
    const CancellationToken token = _loadCanceller.Token();
    std::shared_ptr<Texture> picture; // loaded first, so that the card before stays until this one is complete
    try {
        picture = co_await TextureCache::Instance().GetOrLoadAsync(card.master->GetCardPath());
    } catch (...) { // the stamps are usable without the card's image
        Scheduler::ReportUnobserved(std::current_exception());
    }
    // Checked before the first change to the controls, so a render cancelled during the load
    // leaves them untouched.
    token.ThrowIfCanceled();
    _cardImage->SetTexture(picture);
    _cardImage->SetAlpha(picture ? 1 : 0);
    SetTitle(card.master->Title);
    _completeAnim->gameObject().SetActive(false);
    // The list is emptied before the old cells are destroyed, so it never refers to destroyed
    // ones.
    for (const auto& cell : std::exchange(_cellList, {}))
        cell->gameObject().Destroy();
    for (const auto& item : card.master->GetItems()) {
        // The first two numbers are x and y; a slot without both cannot be placed and gets no
        // cell.
        if (item->Positions.size() < 2)
            continue;
        auto& cell = Copy(*_cellBase, _stampArea.Get());
        cell.transform().SetLocalPosition({float(item->Positions[0]), float(item->Positions[1]), 0});
        cell.gameObject().SetActive(true);
        cell.Initialize(item->Sequence, forAnimation ? card.sequence - 1 : card.sequence);
        cell.ShowReward(*item);
        _cellList.push_back(cell);
    }
}

void StampCardPopup::ClearText() {
    _messageFadeSequence.Stop();
    _textMessage->SetAlpha(0);
}

// Fades in for 1.5 seconds and out for another 1.5, without end. The previous fade is stopped
// first, since two running fades would both write the label's alpha.
void StampCardPopup::SetTextFade(Text message) {
    constexpr float Seconds = 1.5f;
    ClearText();
    _textMessage->SetText(ToText(message));
    _messageFadeSequence = FadeTo(*_textMessage, 1, Seconds).SetEase(Ease::OutCirc).SetLoops(-1, Loop::Yoyo);
}

// ---- browsing

Task<> StampCardPopup::ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) {
    try {
        SetCards(co_await ApiClient::Create<IHomeService>().GetStampCardProgressAsync());
    } catch (...) {
        // The popup is closed here because the rethrown error keeps `BrowseAsync` from ever
        // running.
        if (IsAlive())
            HideAsync().Forget();
        throw;
    }
    co_await BrowseAsync(!TutorialManager::IsInForcePartV1(), withCloseButton, lineShrinkLength);
}

Task<> StampCardPopup::ShowAsync(Progress response, bool withLiveButton) {
    SetCards(response);
    return BrowseAsync(withLiveButton, true, {});
}

Task<> StampCardPopup::BrowseAsync(bool withLiveButton, bool withCloseButton, std::optional<float> lineShrinkLength) {
    if (_cards.empty()) {
        co_await Popup(Text::StampCard).ShowOkPopupAsync(Text::StampCardWarningNoData, Text::Close);
        co_await HideAsync();
        // Thrown so that the caller does not carry on as if cards had been shown.
        throw OperationCanceled();
    }
    CommonInitialize(true);
    _liveButton->gameObject().SetActive(withLiveButton);
    AddSE(_nextButton->OnClick()).Subscribe([this] {
        ++_index;
        ShowCardAsync().Forget();
    });
    // The first card is rendered before the popup opens, so it does not appear empty.
    co_await ShowCardAsync();
    co_await FullScreenPopupContentBase::ShowAsync(withCloseButton, lineShrinkLength);
}

Task<> StampCardPopup::ShowCardAsync() {
    _nextButton->gameObject().SetActive(HasNextCard());
    // A full card has nothing left to announce. Otherwise the remaining count decides between a
    // stamp that can still be earned today and one already received.
    if (IsFull())
        ClearText();
    else
        SetTextFade(Current().leftCount > 0 ? Text::StampCardCanGetToday : Text::StampCardTapGotTodayStamp);
    return RenderAsync(false);
}

// ---- earning a stamp

Task<> StampCardPopup::ShowWithGetAnimationAsync(Progress response) {
    SetCards(response);
    if (_cards.empty()) {
        co_await HideAsync();
        throw OperationCanceled();
    }
    CommonInitialize(false);
    // Prepares the card and hides the buttons before the popup becomes visible.
    co_await SetDataAsync();
    co_await FullScreenPopupContentBase::ShowAsync(false);
    AndroidBackKey::RegisterClickCallback(_fullscreenNextOrCloseButton);
    // Not awaited, because this task has to end with the closing of the popup, which may come
    // several cards later.
    PlayAnimationAsync().Forget();
    co_await WaitHideAsync();
}

Task<> StampCardPopup::SetDataAsync() {
    _fullscreenNextOrCloseButton->gameObject().SetActive(false);
    _nextButton->gameObject().SetActive(false);
    _buttonCanvasGroup->SetAlpha(0);
    ClearText();
    return RenderAsync(true);
}

Task<> StampCardPopup::ShowNextStampAsync() {
    co_await SetDataAsync();
    co_await PlayAnimationAsync();
}

// Plays one card's sequence, then shows either the next or the close button, depending on whether
// a card follows. The full screen button appears in both cases.
Task<> StampCardPopup::PlayAnimationAsync() {
    constexpr float ButtonFadeSeconds = 0.2f;
    // Taken before the first wait, because afterwards the popup may no longer exist to be asked
    // for it.
    const CancellationToken destroyed = DestroyToken();
    try {
        co_await PressStampAsync();
    } catch (...) { // the popup can only be closed by the buttons below, so continue
        destroyed.ThrowIfCanceled();
        Scheduler::ReportUnobserved(std::current_exception());
    }
    destroyed.ThrowIfCanceled();
    SetTextFade(Text::StampCardTapGotTodayStamp);
    FadeTo(*_buttonCanvasGroup, 1, ButtonFadeSeconds);
    _nextButton->gameObject().SetActive(HasNextCard());
    _closeButton->gameObject().SetActive(!HasNextCard());
    _fullscreenNextOrCloseButton->gameObject().SetActive(true);
}

// Waits for the tap, then plays the stamp, the completion effect if this stamp filled the card,
// and the reward list, strictly one after another.
Task<> StampCardPopup::PressStampAsync() {
    constexpr int StampSkipFrames = 15, CompleteSkipFrames = 30;
    const Entry card = Current();
    SetTextFade(Text::StampCardTapToGetStamp);
    _stampGetButton->gameObject().SetActive(true);
    co_await _stampGetButton->OnClick().First(DestroyToken());
    _stampGetButton->gameObject().SetActive(false);

    // `RenderAsync` left this slot unstamped. If it has no cell, the stamp animation is simply
    // left out.
    for (const auto& cell : _cellList)
        if (cell->Sequence == card.sequence)
            co_await PlaySkippableAsync(StampSkipFrames,
                                        [cell](CancellationToken skip) { return cell->PlayStampAnimationAsync(skip); });
    if (IsFull()) {
        SoundPlayer::SE().Play(OutgameSE::BingoBingoLine);
        co_await PlaySkippableAsync(CompleteSkipFrames,
                                    [this](CancellationToken skip) { return PlayOrSkipAsync(_completeAnim, skip); });
    }
    std::vector<Reward> rewards;
    // Rewards are looked up by card and sequence, so only those of the newest slot are listed.
    if (const auto item = StampCardItemMaster::GetOrDefault({card.master->Id, card.sequence}))
        for (const auto& row : GetRows<RewardMaster>(item->RewardIds))
            rewards.push_back(ToReward(*row));
    co_await RewardListPopup::ShowAsync(Text::AchievedRewards, "", std::move(rewards));
}

/// The skip area is enabled late, so that the tap which started the animation cannot skip it.
Task<> StampCardPopup::PlaySkippableAsync(int framesBeforeSkip, std::function<Task<>(CancellationToken)> play) {
    const CancellationToken destroyed = DestroyToken();
    // The animation is started before the delay, so the delay runs alongside it and does not
    // postpone it.
    Task<> animation = play(_animationCanceller.Token());
    co_await DelayFramesOrSkipAsync(framesBeforeSkip, destroyed);
    destroyed.ThrowIfCanceled();
    _skipAnimButton->gameObject().SetActive(true);
    co_await animation;
    destroyed.ThrowIfCanceled();
    _skipAnimButton->gameObject().SetActive(false);
}

} // namespace Zav
