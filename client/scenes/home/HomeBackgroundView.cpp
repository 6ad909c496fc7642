/*
 * Shows either a favourite card's picture or its character before a background, and lets
 * navigation cards speak. InitializeAsync picks the mode and a random card, and must run before
 * the other calls, since it sets the character module. Toggling and swiping change the mode or the
 * index and then go through ShowAsync, which drops the greeting and the voice of the previous
 * image before it loads the next. Once home is open, a polling timer says lines for the current
 * card. Two cancellation sources, one for the greeting and one for the voice, stop work that
 * belongs to an earlier image.
 */
#include "client/scenes/home/HomeBackgroundView.h"

#include "client/app/OrGoWithout.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/map/MapModel.h"
#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/home/NavigationCardDisplayHistory.h"
#include "client/ui/cards/premium/PremiumCard.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/effects/CanvasHider.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "engine/core/Log.h"
#include "engine/draw/Screen.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/pointer/DragTrigger.h"
#include "framework/Config.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/EpisodeMaster.h"

COMPONENT(Zav::HomeBackgroundView)

namespace Zav {
namespace {

using History = NavigationCardDisplayHistory;

constexpr float FadeSeconds = 0.3f;
// On a screen 1000 pixels wide, a drag counts as a swipe from 100 pixels on; anything shorter is a
// tap.
constexpr float MinSwipe = 0.1f; // relative to the screen's width
constexpr float PauseAfterTimeSignal = 2;

bool AreNavigationCardsEnabled() { return Player::Data()->Profile->FavoriteCardConfig.EnableNavigationCard; }

std::vector<FavoriteCardHelper::Candidate> GetCandidates() {
    // A trial card replaces the favourites altogether, so a swipe then leads back to the same
    // card.
    if (const int trialCardId = BirthdayPageSaveData::Load().NavigationTrialCardId())
        return {{Card::CreatePerfectCard(trialCardId)}};
    return FavoriteCardHelper::GetCandidateCards(false);
}

template <class Module> Ptr<CanvasGroup> GetGroupOf() {
    const auto module = SceneManager::GetModule<Module>();
    return module ? module->template GetComponent<CanvasGroup>() : nullptr;
}

} // namespace

Task<> HomeBackgroundView::InitializeAsync(Ptr<CharacterModule> characterModule) {
    // Any saved value other than Card falls back to Live2D.
    _mode = HomeBackgroundSaveData::Load().Mode == Mode::Card ? Mode::Card : Mode::Live2D;
    AddSE(_toggleButton->OnClick()).Subscribe([this] { ToggleMode(); });
    AddSE(_hideUIButton->OnClick());
    _live2d = characterModule;
    ListenToSwipesOfCharacter();
    _cards = GetCandidates();
    // The test for an empty list keeps the random call from getting an empty range.
    _cardIndex = _cards.empty() ? 0 : Random::Shared().Int(0, int(_cards.size()));
    if (GetSpeakingCard() && AreNavigationCardsEnabled()) {
        co_await History::GetCurrentEventDataAsync();
        co_await History::GetFixedEventDataAsync();
    }
    co_await ShowAsync(true);
}

void HomeBackgroundView::OnHomeFinishOpen() {
    if (_mode == Mode::Live2D && !IsInFirstTutorial())
        GreetAsync().Forget();
    if (GetSpeakingCard() && AreNavigationCardsEnabled())
        StartIntervalTimer().Forget();
}

Task<> HomeBackgroundView::GreetAsync() {
    // The token is taken before the wait, so a ShowAsync that starts while the character is still
    // appearing cancels this greeting.
    const CancellationToken token = _greetingCanceller.Token();
    // Takes the task out of the field and leaves a finished one behind. Its result is not used.
    co_await std::exchange(_appearance, Done(true));
    token.ThrowIfCanceled();
    co_await _live2d->TalkAsync(Live2DUIChatCategory::MenuCommon, false, true);
}

FavoriteCardHelper::Candidate HomeBackgroundView::CurrentCard() const {
    return _cards.empty() ? FavoriteCardHelper::Candidate() : _cards[size_t(_cardIndex)];
}

// ---- input

void HomeBackgroundView::ToggleMode() {
    _mode = _mode == Mode::Card ? Mode::Live2D : Mode::Card;
    // The mode is saved before the image loads, so the choice is kept even if the load fails.
    HomeBackgroundSaveData record;
    record.Mode = _mode;
    record.Save();
    ShowAsync(false).Forget();
}

/// The character stands in front of this view, and takes the touches.
void HomeBackgroundView::ListenToSwipesOfCharacter() {
    const Ptr<DragTrigger> swipes = _live2d->gameObject().AddComponent<DragTrigger>();
    swipes->Ends().Subscribe([this](const PointerEvent& event) {
        // HideUiAsync turns off hit blocking for this view while the UI is hidden, so swipes over
        // the character are then ignored too.
        if (CanvasGroup::On(gameObject()).blocksHits)
            OnPointerUp(event);
    });
    // The trigger sits on the character's object, which may be destroyed before this view; hence
    // the test of the pointer.
    Disposable([swipes] { // on other screens the character keeps the touch
        if (swipes)
            swipes->Destroy();
    })
        .AddTo(*this);
}

void HomeBackgroundView::OnPointerUp(const PointerEvent& event) {
    // The button is disabled while ShowAsync runs, so the card cannot change in the middle of a
    // load.
    if (!_toggleButton->IsInteractable() || _cards.empty())
        return;
    const float distance = (event.position.x - event.pressPosition.x) / float(Screen::Width());
    if (std::abs(distance) >= MinSwipe) {
        const int count = int(_cards.size());
        // Adding count - 1 steps back without a negative index. With three cards, a swipe to the
        // left from index 0 gives (0 + 2) % 3 = 2, and one to the right from index 2 gives (2 + 1)
        // % 3 = 0.
        _cardIndex = (_cardIndex + (distance > 0 ? 1 : count - 1)) % count;
        ShowAsync(false).Forget();
    } else if (const auto card = CurrentCard().Card; card->IsNavigationCard()) {
        PlayNavigationVoiceAsync(History::GetRandomTalkVoice(*card), _voiceCanceller.Token()).Forget();
        // A tap counts as the first line, so the card next speaks on its own after 30 seconds, and
        // its idle lines start over.
        ResetIntervalTime(true);
    }
}

Task<> HomeBackgroundView::HideUiAsync() {
    const Ptr<CanvasGroup> own = _myCanvasGroup, message = _live2d->MessageCanvasGroup();
    // The message group may or may not block hits at this moment, so its state is restored instead
    // of being set to true.
    const bool didMessageBlock = message->BlocksHits();
    own->SetBlocksHits(false);
    std::vector groups{_uiCanvasGroup, GetGroupOf<StatusHeaderModule>(), GetGroupOf<MenuButtonModule>(),
                       GetGroupOf<FooterMenuModule>(), message};
    co_await CanvasHider::HideAsync(std::move(groups));
    // The view or the message may be destroyed during the wait, so both pointers are tested again.
    if (own)
        own->SetBlocksHits(true);
    if (message)
        message->SetBlocksHits(didMessageBlock);
}

// ---- images

Task<> HomeBackgroundView::ShowAsync(bool isFirst) {
    const CancellationToken token = DestroyToken();
    _toggleButton->SetInteractable(false);
    _greetingCanceller.Cancel(); // it is meant for the first character
    ReleaseVoice();
    try {
        Task<> hiding = _live2d->HideAsync();
        if (!isFirst) // home opens while the previous screen's character leaves
            co_await hiding;
        token.ThrowIfCanceled();
        // Returning here skips the last line of the method: the toggle button stays disabled, and
        // OnPointerUp ignores swipes and taps during the tutorial.
        if (IsInFirstTutorial()) {
            co_await ShowLive2DBackgroundAsync(
                EpisodeMaster::GetChapterBackgroundImagePath(UserDisplayLive2D::CafeBackgroundId));
            co_return;
        }
        const auto card = CurrentCard().Card;
        // Without any card, Card mode falls back to the Live2D display.
        co_await (_mode == Mode::Card && card ? ShowCardAsync(card) : ShowLive2DAsync(isFirst));
    } catch (const OperationCanceled&) { // by the next image
    } catch (const Error&) {
        // If the view was destroyed meanwhile, the error is not logged and the cancellation is
        // thrown on instead.
        token.ThrowIfCanceled();
        Log::Unhandled(std::current_exception());
    }
    // The handler above also swallows the cancellation caused by destroying the view, so this
    // check must come before the button is touched.
    token.ThrowIfCanceled();
    _toggleButton->SetInteractable(true);
}

Task<> HomeBackgroundView::ShowCardAsync(std::shared_ptr<Card> card) {
    BirthdayFrameViewData& frame = BirthdayFrameViewData::Instance();
    frame.SetCard(card, true);
    const bool isPremium = card->IllustType == CardIllustType::MaxLimitBreak;
    std::shared_ptr<Texture> picture;
    if (isPremium)
        picture = co_await LoadPremiumCardAsync(card);
    // A premium card that yields no picture falls back to its ordinary image.
    if (!picture)
        picture = co_await LoadCardImageAsync(*card);
    if (!picture)
        co_return;

    // The old picture and its position must be copied to the back before the front gets the new
    // ones; the new picture then fades in over the old one instead of over nothing.
    if (_cardImageFront->Alpha() > 0) {
        CoverScreen(*_cardImageBack, _cardImageFront->Texture());
        _cardImageBack->rect().SetAnchoredPosition(_cardImageFront->rect().AnchoredPosition());
        _cardImageBack->SetAlpha(1);
    }
    _cardImageFront->SetAlpha(0);
    CoverScreen(*_cardImageFront, picture);
    _cardFrameImage->SetAlpha(0);
    _cardFrameImage->SetTexture(isPremium ? frame.BirthdayFrameTexture() : nullptr);
    AdjustCardIllustFullScreenPosition(*card, _cardImageFront->rect(), {}, true);

    const bool hasFrame = isPremium && frame.CanDisplay();
    // Coming from the Live2D display, the card is made opaque at once and revealed by fading out
    // the background. Between two cards the new one fades in, followed by its frame.
    if (_live2dBackground->Alpha() > 0) {
        _cardImageFront->SetAlpha(1);
        _cardFrameImage->SetAlpha(hasFrame ? 1 : 0);
        co_await FadeAsync(_live2dBackground, 0);
    } else {
        co_await FadeAsync(_cardImageFront, 1);
        if (hasFrame)
            co_await FadeAsync(_cardFrameImage, 1);
    }
    _cardImageBack->SetAlpha(0);
    // An ordinary card drops the previous premium card only now, after the fade that still shows
    // its picture.
    if (!isPremium)
        SetPremiumCard(nullptr);
}

Task<std::shared_ptr<Texture>> HomeBackgroundView::LoadPremiumCardAsync(std::shared_ptr<Card> card) {
    const Ptr<PremiumCard> premiumCard = PremiumCardManager::Instance().GetOrCreate(*card, *this);
    if (card->IsNavigationCard()) {
        NavigationGadgetData::Instance().SetNavigationCard(card);
        co_await NavigationGadgetData::Instance().UpdateDataAsync(DestroyToken());
        // The card is shown even without its voice.
        co_await TryAsync(*this, [this, card] { return LoadVoiceAsync(card); });
    }
    const auto picture = co_await premiumCard->LoadAsync();
    SetPremiumCard(premiumCard);
    co_return picture;
}

/// Sets the displayed premium card, and stops rendering the previous one.
void HomeBackgroundView::SetPremiumCard(Ptr<PremiumCard> premiumCard) {
    // Showing the same card again, as a swipe with a single favourite does, must not switch it off
    // and on.
    if (_premiumCard && _premiumCard != premiumCard)
        _premiumCard->gameObject().SetActive(false);
    _premiumCard = premiumCard;
    if (premiumCard)
        premiumCard->gameObject().SetActive(true);
}

Task<> HomeBackgroundView::ShowLive2DAsync(bool isFirst) {
    const UserDisplayLive2D display{.BackgroundId =
                                        Player::Data()->Profile->HomeScreenDisplayConfig.Live2dBackgroundId};
    // The first show passes an empty category and stays silent, because GreetAsync speaks once
    // home has opened.
    const auto chat = isFirst ? CharacterModule::Category() : Live2DUIChatCategory::MenuCommon;
    const auto candidate = CurrentCard();
    Task<> character = candidate.Card ? _live2d->ShowAsync(candidate, chat, Live2DUIPosition::Center) : Done();
    // Background 0 gives an empty path, which leaves the current picture in place.
    Task<> background = ShowLive2DBackgroundAsync(display.BackgroundId != 0 ? display.BackgroundTexturePath() : "");
    if (isFirst) { // home opens while the character loads, and while its predecessor leaves
        // GreetAsync waits for this task later, so only the background delays the opening of home.
        _appearance = OrGoWithoutAsync(std::move(character), "the character at home");
        return background;
    }
    return WhenAll(std::move(character), std::move(background));
}

Task<> HomeBackgroundView::ShowLive2DBackgroundAsync(std::string path) {
    if (!MapMaster::GetOrDefault(MapModel::Instance().CurrentMapId))
        MapModel::DeleteInstance();
    if (!path.empty())
        if (const auto picture = co_await TextureCache::Instance().GetOrLoadAsync(path))
            CoverScreen(*_live2dBackground, picture);
    co_await FadeAsync(_live2dBackground, 1);
    // The card is hidden only after the background has faded in over it; doing so earlier would
    // leave a gap during the fade.
    _cardImageFront->SetAlpha(0);
    _cardFrameImage->SetAlpha(0);
    SetPremiumCard(nullptr);
}

// An image that already has the target alpha finishes at once, so callers can ask for a fade
// without checking.
Task<> HomeBackgroundView::FadeAsync(Ptr<RawImage> image, float targetAlpha) {
    // No fade while the screen is still invisible, so that the player does not wait for it.
    if (image->Alpha() != targetAlpha && CanvasGroup::On(gameObject()).alpha > 0)
        return FadeTo(*image, targetAlpha, FadeSeconds).SetEase(Ease::Linear).Wait(DestroyToken());
    image->SetAlpha(targetAlpha);
    return Done();
}

// ---- the voice of a navigation card

std::shared_ptr<Card> HomeBackgroundView::GetSpeakingCard() const {
    const auto card = CurrentCard().Card;
    return card && card->IsNavigationCard() && card->IllustType == CardIllustType::MaxLimitBreak ? card : nullptr;
}

Task<> HomeBackgroundView::LoadVoiceAsync(std::shared_ptr<Card> card) {
    const std::string sheet = card->Master()->Character()->NavigationCardVoiceFilePath();
    const CancellationToken token = DestroyToken();
    // The sound file has to be there before the player is created from the same sheet name.
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + "/" + sheet + ".acb");
    token.ThrowIfCanceled();
    _voicePlayer = std::make_unique<Zarodor::Sound::VoicePlayer>(sheet, 0);
}

void HomeBackgroundView::ReleaseVoice() {
    // Cancelling first ends the waits on the current line before its player is disposed.
    _voiceCanceller.Cancel();
    // Moving the player out leaves the field null, so lines requested later are dropped and a
    // second call, such as the one from OnDestroy, does nothing more.
    if (const auto player = std::move(_voicePlayer)) {
        player->Stop();
        player->Dispose();
    }
}

Task<> HomeBackgroundView::StartIntervalTimer() {
    _intervalCount = 0;
    ResetIntervalTime(false);
    for (const CancellationToken token = DestroyToken();;) {
        // Not awaited, so polling goes on while a time signal plays; _isPlayingTimeSignalVoice
        // keeps the later polls from speaking over it.
        UpdateIntervalAsync().Forget();
        // 300 / 1000.0 gives 0.3 seconds; with an integer divisor the delay would be 0.
        co_await Delay(UpdateIntervalMilliseconds / 1000.0, token);
    }
}

void HomeBackgroundView::ResetIntervalTime(bool isResetCount) {
    if (isResetCount) {
        _isPlayingTimeSignalVoice = false;
        // Starting at 1 instead of 0 skips the greeting and the time signal.
        _intervalCount = 1;
        _playedIdleVoiceIds.clear();
    }
    // The last interval serves all higher counts: count 0 waits 1 second, count 1 waits 30, and
    // count 5 is capped to index 2, also 30.
    const size_t index = std::min(size_t(_intervalCount), IntervalSeconds.size() - 1);
    _navigationIntervalTime = Time::RealNow() + IntervalSeconds[index];
}

Task<> HomeBackgroundView::UpdateIntervalAsync() {
    const auto card = GetSpeakingCard();
    // A story over this screen has voices of its own.
    const bool isStoryTold = bool(Zarodor::ADV::ADVInstanceManager::Current());
    // These returns leave the count and the deadline alone, so a line that fell due during a story
    // is said at the first poll after it.
    if (!card || isStoryTold || _isPlayingTimeSignalVoice || Time::RealNow() <= _navigationIntervalTime)
        co_return;
    // Bound to the image shown now: the next ShowAsync cancels it, and a time signal cut off that
    // way ends this call before the greeting is counted.
    const CancellationToken token = _voiceCanceller.Token();
    const bool isGreeting = _intervalCount == 0;
    if (const Line signal = isGreeting ? History::TryGetTimeSignalVoice(*card) : nullptr) {
        _isPlayingTimeSignalVoice = true;
        // Clears the flag on leaving the block, even when the delay throws on cancellation;
        // otherwise the card would stay mute.
        const Disposing done{Disposable([this] { _isPlayingTimeSignalVoice = false; })};
        co_await PlayNavigationVoiceAsync(signal, token);
        co_await Delay(PauseAfterTimeSignal, token);
    }
    const Line line = isGreeting ? History::GetRandomVoice(*card) : TakeIdleLine(*card);
    // When all idle lines have been said, the card stays silent until a tap clears the set. A
    // missing greeting is still counted, so that the idle lines can follow.
    if (!line && !isGreeting)
        co_return;
    PlayNavigationVoiceAsync(line, token).Forget();
    ++_intervalCount;
    // The next interval runs from the start of this line, not its end, and uses the count just
    // raised.
    ResetIntervalTime(false);
}

HomeBackgroundView::Line HomeBackgroundView::TakeIdleLine(const Card& card) {
    auto lines = History::GetLines(card, NavigationCardVoiceCategory::Idle);
    std::erase_if(lines, [this](auto& line) { return _playedIdleVoiceIds.contains(line->Id); });
    // The lines are said in rising order of Value1: values 3, 1 and 2 are taken as 1, 2, 3. When
    // none is left the result is null, and nothing is recorded.
    const Line first = Zarodor::Extensions::MinBy(lines, [](auto& line) { return line->Value1; });
    if (first)
        _playedIdleVoiceIds.insert(first->Id);
    return first;
}

Task<> HomeBackgroundView::PlayNavigationVoiceAsync(Line master, CancellationToken cancellationToken) {
    // The voice player only exists while its card is shown.
    if (!_voicePlayer || !master || cancellationToken.IsCanceled())
        co_return;
    try {
        // A cancelled wait returns normally, so a caller with further steps has to check the token
        // itself, as the delay after the time signal does.
        co_await _voicePlayer->Play(master->CueName()).End(cancellationToken);
    } catch (const OperationCanceled&) {
    }
}

} // namespace Zav
