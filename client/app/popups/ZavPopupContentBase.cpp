/*
 * Fills, shows and closes a popup through its frame. Buttons go into a bottom row; `ShowAsync`
 * then hides an empty header or row, registers for the back key, opens the popup and starts the
 * loop that answers taps outside. The back key and outside taps share one rule: a button that
 * commits to something is not pressed on the player's behalf. Code that waits for the end watches
 * for the popup object to be gone, and holds a `PopupWaits` token so that it throws after a cancel
 * instead of continuing.
 */
#include "client/app/popups/ZavPopupContentBase.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/popups/PopupWaits.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "engine/draw/Screen.h"
#include "engine/ui/BackdropBlur.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/scene/SceneManager.h"

COMPONENT(Zav::ZavPopupContentBase)

namespace Zav {

DEFINE_FIELDS(ZavPopupContentBase, optional(_popupTitle), _contentWidth)

bool ZavPopupContentBase::MayLeaveScreen() {
    const auto screen = Zarodor::Scene::SceneManager::CurrentScene();
    // A screen may also add a component with this marker, while it must not be left.
    return !screen || !screen->gameObject().GetComponent<ProhibitMoveSceneFromPopup>();
}

// Call this before `ShowAsync`, which hides the header if its label is still empty; setting a
// title later does not show the header again.
void ZavPopupContentBase::SetTitle(GameText title) {
    if (_popupTitle)
        _popupTitle->SetText(title);
    else if (auto label = _popup->HeaderArea().GetComponentInChildren<Label>(true))
        label->SetText(title);
}

// ---- buttons

namespace {

/// Shows the row of buttons, which an open popup hides while it is empty.
template <class T> Task<Ptr<T>> ShowRowAsync(Task<Ptr<T>> addition) {
    const Ptr<T> element = co_await addition;
    element->transform().Parent()->gameObject().SetActive(true);
    co_return element;
}

} // namespace

Task<Ptr<ButtonElement>> ZavPopupContentBase::AddBottomButtonAsync(bool isPrimary) {
    // The task yields a pointer to the derived element, so it is awaited here and the result
    // converts to the base pointer.
    if (isPrimary)
        co_return co_await ShowRowAsync(CreateComponentToBottomAreaAsync<PrimaryButtonElement>());
    co_return co_await ShowRowAsync(CreateComponentToBottomAreaAsync<ButtonElement>());
}

Task<Ptr<ButtonElement>> ZavPopupContentBase::AddDangerButtonAsync() {
    co_return co_await ShowRowAsync(CreateComponentToBottomAreaAsync<DangerButtonElement>());
}

Task<Ptr<ButtonElement>> ZavPopupContentBase::AddCloseButtonAsync(GameText text, bool isPrimary) {
    auto element = co_await AddBottomButtonAsync(isPrimary);
    MakeCloseButton(*element, std::move(text), isPrimary);
    co_return element;
}

Task<Ptr<ButtonElement>> ZavPopupContentBase::CreateExchangeButtonAsync(std::shared_ptr<const ExchangeMaster> shop) {
    auto element = co_await AddBottomButtonAsync();
    // True only selects the OK sound here; the button itself was added as a plain one. The
    // subscription below comes on top of the closing one, so a click does both.
    MakeCloseButton(*element, DefinedGameTextType::ExchangeShop, true);
    element->Button().OnClick().Subscribe([shop] {
        (shop ? ExchangeShopListPresenter::LoadShopAsync(shop) : ExchangeShopListPresenter::LoadAsync()).Forget();
    });
    co_return element;
}

void ZavPopupContentBase::MakeCloseButton(ButtonElement& element, GameText text, bool isPrimary) {
    element.SetText(std::move(text));
    MakeCloseButton(element.Button(), isPrimary);
}

void ZavPopupContentBase::MakeCloseButton(Button& button, bool isPrimary) {
    AddSE(button.OnClick(), isPrimary ? OutgameSE::OK : OutgameSE::Cancel)
        .Subscribe([this] { HideAsync().Forget(); })
        .AddTo(*this);
}

Task<Ptr<TutorialButtonElement>> ZavPopupContentBase::AddBottomTutorialButtonAsync(bool isPrimary) {
    if (isPrimary)
        co_return co_await ShowRowAsync(CreateComponentToBottomAreaAsync<PrimaryTutorialButtonElement>());
    co_return co_await ShowRowAsync(CreateComponentToBottomAreaAsync<TutorialButtonElement>());
}

Task<Ptr<AnnotatedButtonElement>> ZavPopupContentBase::AddAnnotatedButtonAsync() {
    return ShowRowAsync(CreateComponentToBottomAreaAsync<AnnotatedButtonElement>());
}

Task<Ptr<BuyButtonElement>> ZavPopupContentBase::AddBuyButtonAsync() {
    return ShowRowAsync(CreateComponentToBottomAreaAsync<BuyButtonElement>());
}

// ---- showing and hiding

Task<> ZavPopupContentBase::ShowAsync() {
    if (_contentWidth > 0)
        SetContentWidth(_contentWidth);
    if (const auto title = _popup->HeaderArea().GetComponentInChildren<Label>(true); title && title->Text().empty())
        _popup->HeaderArea().gameObject().SetActive(false);
    if (_popup->BottomButtonContainer().ChildCount() == 0) // its buttons are part of the content
        _popup->BottomButtonContainer().gameObject().SetActive(false);
    AndroidBackKey::RegisterPopup(this);
    // Taken before the popup opens. A `Cancel` during the animation replaces the shared source,
    // and a token fetched afterwards would not show it.
    const CancellationToken token = PopupWaits::Token();
    // Opening begins before the wait for the layout and is awaited after it, because
    // `FitToPortrait` needs the sheet's final size.
    auto show = PopupContentBase::ShowAsync();
    co_await AfterLayout();
    FitToPortrait();
    co_await show;
    token.ThrowIfCanceled();
    ListenToOutside().Forget();
}

Task<> ZavPopupContentBase::ListenToOutside() {
    // The token is kept in a local because the popup may be destroyed during the wait; it is
    // checked before any member is touched again.
    for (CancellationToken token = DestroyToken();;) {
        co_await OnClickOutSideAsync(token);
        token.ThrowIfCanceled();
        if (_closesByTapOutside) {
            HideAsync().Forget();
            continue;
        }
        auto elements = _popup->BottomButtonContainer().GetComponentsInChildren<ButtonElement>();
        // Buttons that cannot react do not count: a disabled OK beside an active Cancel leaves
        // one, and the tap presses Cancel. With two active buttons the tap does nothing.
        std::erase_if(elements, [](auto& element) { return !element->Button().CanReact(); });
        if (elements.size() != 1)
            continue;
        if (Commits(*elements.front()))
            Cancel();
        else
            elements.front()->Button().Click();
    }
}

// The first button that does not commit decides, even if it cannot be clicked; later ones are not
// tried. With Buy and Cancel, Cancel is clicked; with Buy alone, the popup closes. Without buttons
// it closes only if a tap outside may close it, and otherwise the key is reported as unused.
bool ZavPopupContentBase::PressBackKey() {
    const auto elements = _popup->BottomButtonContainer().GetComponentsInChildren<ButtonElement>();
    for (const auto& element : elements)
        if (!Commits(*element))
            return AndroidBackKey::TryClick(element->Button());
    if (!elements.empty())
        Cancel();
    else if (_closesByTapOutside)
        HideAsync().Forget();
    return !elements.empty() || _closesByTapOutside;
}

bool ZavPopupContentBase::Commits(ButtonElement& element) const {
    // Buy buttons are recognised by their type, others by being the same button that was passed to
    // `MarkAsCommitting`.
    return dynamic_cast<BuyButtonElement*>(&element) ||
           std::ranges::count(_committing, Ptr<Button>(element.Button())) > 0;
}

void ZavPopupContentBase::Cancel() {
    // No button is clicked on this path, so the sound has to be played here.
    SoundPlayer::SE().Play(OutgameSE::Cancel);
    HideAsync().Forget();
}

RectTransform& ZavPopupContentBase::Sheet() const {
    return _popup->BottomButtonContainer().Parent()->gameObject().rect();
}

void ZavPopupContentBase::SetContentWidth(float value) {
    _contentWidth = value;
    const Borders padding = Sheet().GetComponent<LayoutGroup>()->Padding();
    // The sheet includes its padding: a content width of 600 with 40 on either side makes it 680
    // wide.
    Zarodor::Extensions::SetSizeDeltaX(Sheet(), value + padding.left + padding.right);
}

void ZavPopupContentBase::MakeBackgroundTransparent() {
    _popup->GetComponentInChildren<BackdropBlur>()->gameObject().SetActive(false);
    // Relies on the first image found under the frame being the background, and on the sheet
    // having a child named "Paper".
    _popup->GetComponentInChildren<Image>()->SetAlpha(0);
    Sheet().Find("Paper")->GetComponent<Image>()->SetAlpha(0.5f);
}

void ZavPopupContentBase::FitToPortrait() {
    // A portrait screen is narrower than the popup's background.
    constexpr Vector2 Margin{200, 200};
    // The popup may have been destroyed while `ShowAsync` waited for the layout.
    if (!_popup || Screen::Width() >= Screen::Height())
        return;
    // The margin is the total for each axis: a sheet of 1000 by 1400 gives a reference size of
    // 1200 by 1600.
    if (auto canvas = _popup->GetComponent<Canvas>())
        canvas->SetReferenceSize(Sheet().Size() + Margin);
}

Task<> ZavPopupContentBase::WaitHideAsync() {
    const CancellationToken token = PopupWaits::Token();
    // Tests a pointer of its own, since `this` is gone when the wait ends; from here on only
    // locals may be used.
    co_await Until([self = Ptr<Component>(this)] { return !self; });
    token.ThrowIfCanceled();
}

Task<std::optional<int>> ZavPopupContentBase::AskAsync(std::vector<Ptr<Button>> buttons) {
    // Shared with the click handlers, so the result does not depend on the popup, which is gone
    // when it is read.
    auto pressed = std::make_shared<std::optional<int>>();
    for (int i = 0; i < int(buttons.size()); ++i)
        buttons[size_t(i)]->OnClick().Subscribe([pressed, i] { *pressed = pressed->value_or(i); });
    co_await ShowAsync();
    if (IsAlive())
        co_await WaitHideAsync();
    co_return *pressed;
}

void ZavPopupContentBase::SetActive(bool isActive) { _popup->gameObject().SetActive(isActive); }

} // namespace Zav
