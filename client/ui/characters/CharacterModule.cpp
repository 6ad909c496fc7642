/*
 * Shows an animated character with a speech bubble, moves it between fixed positions and lets it
 * speak. Requests to show lead to the ShowAsync overload that takes an Appearance: it hides the
 * old model, moves the empty panels, loads the new model and connects its camera and button, in
 * that order. Showing and talking each have a canceller, and a new request takes a token from it,
 * which cancels the one before. _loadingCharacter records what was asked for and _loadedCharacter
 * what is on display, so the two differ while models are exchanged.
 */
#include "client/ui/characters/CharacterModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/characters/CharacterTopPresenter.h"
#include "client/ui/characters/TextSpeed.h"
#include "client/ui/controls/HoldButton.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::CharacterModule)

namespace Zav {
namespace {

using Zarodor::Extensions::RandomOrDefault;

constexpr int DefaultSortOrder = 1;
constexpr float ReadingTime = 3; // seconds for which a complete line stays visible

// The marker structs are unrelated to the scene's own base, so the concrete screen is examined at
// run time. False while there is no current scene.
template <class Mark> bool IsCurrentScreen() {
    const auto screen = SceneManager::CurrentScene();
    return screen && dynamic_cast<const Mark*>(screen.Get());
}

bool IsOfCafe(const CharacterMaster& character) {
    return std::ranges::any_of(std::array{CharacterMaster::CafeStaff(), CharacterMaster::CafeMaster()},
                               [&](const auto& person) { return person && person->Id == character.Id; });
}

/// Adjusts the height of the message window to its text.
void FitWindowTo(Label& message) {
    RectTransform& window = message.transform().Parent()->gameObject().rect();
    // Whatever the window has beyond the text rectangle counts as margin: a window of 200 with a
    // text rectangle of 140 has 60, so a preferred height of 95.2 gives 60 + 96 = 156. The
    // rectangle must grow with the window, or the margins would change from line to line.
    const float margins = window.Size().y - message.rect().Size().y;
    window.SetSizeDelta({window.SizeDelta().x, margins + std::ceil(message.PreferredHeight())});
}

} // namespace

bool CharacterModule::Appearance::operator==(const Appearance& other) const {
    return Character->Id == other.Character->Id && ClothId == other.ClothId;
}

CharacterModule::Appearance CharacterModule::ToLoadingCharacter(const FavoriteCardHelper::Candidate& data) {
    return {data.Card->Master()->Character(), data.ClothCardId()};
}

// MoveAsync relies on 0 meaning the centre, which Center reaches through the default case.
float CharacterModule::GetPositionValue(Live2DUIPosition position) {
    constexpr float Side = 525;
    switch (position) {
    case Live2DUIPosition::Left:
        return -Side;
    case Live2DUIPosition::Right:
        return Side;
    case Live2DUIPosition::MiddleLeft:
        return -Side / 2;
    case Live2DUIPosition::MiddleRight:
        return Side / 2;
    default:
        return 0;
    }
}

// ---- showing and hiding

Task<> CharacterModule::ShowRandomAsync(Live2DUIPosition position) {
    if (!_loadedCharacter || IsOfCafe(*_loadedCharacter->Character))
        return ShowAsync(0, Live2DUIChatCategory::MenuCommon, position);
    // The model is still on record but was told to hide, so a move alone would let it vanish;
    // ShowAsync brings it back.
    if (_isDismissed)
        return ShowAsync(*_loadedCharacter, std::nullopt, position);
    SetSortOrder(DefaultSortOrder);
    return MoveAsync(position);
}

Task<> CharacterModule::ShowAsync(int characterId, Category chatCategory, Live2DUIPosition position) {
    auto candidates = FavoriteCardHelper::GetCandidateCards(false);
    if (characterId != 0)
        std::erase_if(candidates,
                      [&](auto& candidate) { return candidate.Card->Master()->CharacterId != characterId; });
    if (!candidates.empty())
        return ShowAsync(RandomOrDefault(candidates), chatCategory, position);

    // Without a favourite of this character, its latest default unit card supplies the costume;
    // without such a card it wears cloth 0. An id without a row changes nothing, so the current
    // character stays.
    const auto character = CharacterMaster::GetOrDefault(characterId);
    if (!character)
        return Done();
    const auto card = CardMaster::GetLatestUnitDefaultCard(*character, DateTimeHelper::Now());
    return ShowAsync(card ? Appearance{card->Character(), card->GetClothCardId(Player::Data()->CharacterClothes)}
                          : Appearance{character},
                     chatCategory, position);
}

Task<> CharacterModule::ShowAsync(FavoriteCardHelper::Candidate data, Category chatCategory,
                                  Live2DUIPosition position) {
    return ShowAsync(ToLoadingCharacter(data), chatCategory, position);
}

Task<> CharacterModule::ShowAsync(Appearance loadingCharacter, Category chatCategory, Live2DUIPosition position) {
    _loadingCharacter = loadingCharacter;
    _isDismissed = false;
    SetSortOrder(DefaultSortOrder);
    // Taking the token cancels the show before this one. It is also passed to HideAsync, which
    // without a token would cancel this very request and mark the character as dismissed.
    const CancellationToken token = _showCanceller.Token();

    if (_loadedCharacter == loadingCharacter && _character->IsLoaded()) {
        // An earlier request may have started to hide it.
        _character->Controller()->CrossFader->FadeInAsync(FadeTime).Forget();
        co_await MoveAsync(position, token);
        co_return;
    }
    co_await HideAsync(token);
    // The steps return normally when they are canceled, so each is followed by a check; otherwise
    // an outdated request would go on to load its model over the newer one.
    if (token.IsCanceled())
        co_return;
    co_await MoveAsync(position, token);
    if (token.IsCanceled())
        co_return;
    co_await CreateAsync(loadingCharacter, token);
    if (token.IsCanceled() || !_character->IsLoaded())
        co_return;
    ConnectModel();
    _loadedCharacter = loadingCharacter;
    if (chatCategory)
        TalkAsync(*chatCategory).Forget();
}

// Skips ConnectModel, so taps have no handler, and leaves _loadingCharacter alone, so SaveState
// does not record the greeter.
Task<Task<>> CharacterModule::ShowLoginBonusAsync() {
    const CancellationToken token = _showCanceller.Token();
    co_await HideAsync(token);

    std::vector<Appearance> pool;
    for (const auto& candidate : FavoriteCardHelper::GetCandidateCards(false))
        pool.push_back(ToLoadingCharacter(candidate));
    const auto staff = CharacterMaster::CafeStaff();
    if (staff && !Player::Data()->Profile->FavoriteCardConfig.EnableOnlyFavoriteOnLogin)
        pool.push_back({staff});
    if (!pool.empty() && !token.IsCanceled())
        co_await CreateAsync(RandomOrDefault(pool), token);
    co_return token.IsCanceled() ? Done() : TalkAsync(Live2DUIChatCategory::LoginBonus);
}

Task<> CharacterModule::CreateAsync(Appearance appearance, CancellationToken cancellationToken) {
    _characterName->SetText(appearance.Character->FirstNameEnglish);
    co_await _character->ShowAsync(appearance.Character, appearance.ClothId, FadeTime, cancellationToken);
    if (cancellationToken.IsCanceled())
        co_return;
    // The tweens stop before the bubble is reset, since a running one would go on changing it
    // afterwards.
    _messageTween.Stop();
    _windowTween.Stop();
    _message->SetText("");
    MessageWindow().SetLocalScale({});
    _isWindowOpen = false;
}

Task<> CharacterModule::MoveAsync(Live2DUIPosition position, CancellationToken cancellationToken) {
    _position = position;
    const float x = GetPositionValue(position);
    PlaceMessageWindow(x == 0 ? _windowBesideFace : _windowOverChest);
    if (_messageTail)
        _messageTail->SetActive(x == 0);

    const auto place = [this](float value) {
        Zarodor::Extensions::SetLocalPositionX(*_characterPanel, value);
        Zarodor::Extensions::SetLocalPositionX(*_talkFramePanel, value);
    };
    // Stopped before the position is read, so an interrupted move continues from where it is: a
    // move from -525 to 525 that is turned back at 100 starts again at 100.
    _moveTween.Stop();
    const float from = _characterPanel->LocalPosition().x;
    if (!_character->IsLoaded() || from == x) {
        place(x);
        return Done();
    }
    _moveTween = Tween::Between<float>(from, x, FadeTime, place).TieTo(*this);
    return _moveTween.Wait(std::move(cancellationToken), WhenCanceled::StopQuietly);
}

Task<> CharacterModule::HideAsync(CancellationToken cancellationToken) {
    // A call without a token is a request of its own and ends the running show and line. A call
    // with one is a step of a show and must leave that show's canceller alone.
    if (cancellationToken == CancellationToken()) {
        _showCanceller.Cancel();
        _talkCanceller.Cancel();
        _isDismissed = true;
    }
    if (!_character->IsLoaded())
        co_return;
    const Ptr<Live2DCharacterController> model = _character->Controller();
    Task<> closing = HideMessageWindowAsync();
    co_await _character->RemoveAsync(FadeTime, std::move(cancellationToken));
    // The pointer becomes null when the model is destroyed. If a newer request interrupts the
    // removal, the model survives and stays on record, so ShowAsync can fade it in again.
    if (!model)
        _loadedCharacter.reset();
    co_await std::move(closing);
}

std::function<void()> CharacterModule::SaveState() {
    // The state is copied now, not when it is restored. On restoring, the sort order comes last
    // because ShowAsync begins by resetting it to the default.
    return [this, shown = _isDismissed ? std::nullopt : _loadingCharacter, position = _position,
            sortOrder = _canvas->SortingOrder()] {
        (shown ? ShowAsync(*shown, std::nullopt, position) : HideAsync()).Forget();
        SetSortOrder(sortOrder);
    };
}

// ---- touches

void CharacterModule::ConnectModel() {
    // Runs once for each new model: a second call would subscribe the touch handlers twice and
    // take a swiped or zoomed camera for the default.
    const auto& controller = _character->Controller();
    _positionInLandscape.reset();
    _live2DCamera = controller->CrossFader->Live2DCharaCamera;
    _cameraInitPosY = _live2DCamera->transform().Position().y;
    _defaultOrthographicSize = _live2DCamera->OrthographicSize();

    _holdButton = controller->GetComponentInDisplay<HoldButton>();
    _holdButton->OnClick().Subscribe([this] {
        if (!IsCurrentScreen<ProhibitButtonAttribute>())
            TalkAsync(Live2DUIChatCategory::MenuCommon).Forget();
    });
    _holdButton->OnHold().Subscribe([this] { OnHold(); });
}

void CharacterModule::OnHold() {
    // Holding does nothing for a character without cards, although a tap still makes it speak.
    if (IsCurrentScreen<ProhibitButtonAttribute>() || TutorialManager::IsTutorialInProgress() || !_loadedCharacter ||
        !CardMaster::Any([this](auto& card) { return card->CharacterId == _loadedCharacter->Character->Id; }))
        return;
    if (IsCurrentScreen<CharacterSceneBase>())
        return;
    CharacterSceneBase::LoadAsync<CharacterTopPresenter>(
        std::make_shared<CharacterSceneContext>(_loadedCharacter->Character))
        .Forget();
}

bool CharacterModule::IsModelPressed() const { return _live2DCamera && _holdButton && _holdButton->IsPressed(); }

// ---- speech

Task<> CharacterModule::TalkAsync(Live2DUIChatCategory chatCategory, bool forcePlayNext,
                                  std::optional<bool> showWindow) {
    if (IsMessagePlaying()) {
        _messageTween.Stop();
        _message->SetVisibleCharacters(_messageLength);
        if (!forcePlayNext)
            co_return;
    }
    // Taken after the early return, so a tap that only completes the text does not cancel the
    // running line.
    const CancellationToken token = _talkCanceller.Token();
    const auto [line, playback] = _character->Talk(chatCategory);
    if (!line || !showWindow.value_or(!IsCurrentScreen<HideMessageWindowAttribute>())) {
        HideMessageWindowAsync().Forget(); // the previous line was cancelled and no longer hides it
        co_return;
    }

    ScaleMessageWindow(MessageWindowMaxSize).SetEase(Ease::OutBack);
    _message->SetText(line->Message);
    FitWindowTo(*_message);
    _message->SetVisibleCharacters(0);
    _messageLength = _message->CharacterCount();
    // The duration grows with the length: 40 characters at 0.05 seconds each take 2 seconds. The
    // length must be read after SetText.
    _messageTween = TypeOut(*_message, SecondsPerLetter() * float(_messageLength));
    try {
        // The window stays until both text and playback have ended, plus the reading time: a text
        // of 2 seconds with a playback of 5 closes after 8.
        co_await _messageTween.Wait(token, WhenCanceled::Complete);
        co_await playback.End(token);
        co_await Delay(ReadingTime, token);
    } catch (const OperationCanceled&) {
        // The window is left to whatever canceled this line: a newer line shows or hides it
        // itself, and HideAsync closes it with the model.
        co_return;
    }
    HideMessageWindowAsync().Forget();
}

Task<> CharacterModule::HideMessageWindowAsync(CancellationToken cancellationToken) {
    if (!_message)
        return Done();
    _messageTween.Stop(); // otherwise the next tap would only complete the hidden line
    // The scale is checked too, because a window that is still closing already counts as not open;
    // the call then restarts the closing and waits for it.
    if (!_isWindowOpen && MessageWindow().LocalScale() == Vector3{})
        return Done();
    return ScaleMessageWindow({}).Wait(std::move(cancellationToken), WhenCanceled::StopQuietly);
}

void CharacterModule::PlaceMessageWindow(Vector2 position) {
    RectTransform& window = MessageWindow().gameObject().rect();
    if (window.AnchoredPosition() == position)
        return;
    window.SetAnchoredPosition(position);
    _windowTween.Stop(); // an open window does not jump: it opens again in its new position
    window.SetLocalScale({});
    // The flag holds the intended state rather than the scale, so it still tells that the window
    // was open after the reset to zero.
    if (_isWindowOpen)
        ScaleMessageWindow(MessageWindowMaxSize).SetEase(Ease::OutBack);
}

Tween& CharacterModule::ScaleMessageWindow(Vector3 scale) {
    _isWindowOpen = scale != Vector3{};
    _windowTween.Stop();
    return _windowTween = ScaleTo(MessageWindow(), scale, FadeTime);
}

} // namespace Zav
