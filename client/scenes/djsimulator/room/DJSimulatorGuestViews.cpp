/*
 * Shows and hides the guest's views and turns their clicks into streams for the presenter. Each
 * InitializeAsync connects the buttons and loads the pictures, and has to run before the view is
 * used. Showing waits for a fade and an animation together, while hiding fades first and then
 * switches the object off. In the light stick view a click only stores the choice and reports it;
 * the marks and the stick follow when Render is called.
 */
#include "client/scenes/djsimulator/room/DJSimulatorGuestViews.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::DJSimulatorGuestView)
COMPONENT(Zav::DJSimulatorLightStickConfigView)
COMPONENT(Zav::DJSimulatorGuestStampSelectView)
COMPONENT(Zav::DJSimulatorTargetStampView)

namespace Zav {
namespace {

Task<> LoadInto(Image& image, std::string path) {
    // The image's own token ends the loading when the image goes away.
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), image, image.DestroyToken());
}

/// Waits for an animation, and skips to its end when the token is cancelled.
Task<> FinishAsync(Ptr<Animation> animation, CancellationToken token) {
    try {
        co_await animation->WaitUntilStopped(token);
    } catch (const OperationCanceled&) {
        // The cancellation may come from the destruction of the view, and then the animation is
        // gone too.
        if (animation)
            FastForwardAndStop(*animation);
        throw;
    }
}

} // namespace

// ---- a view

void DJSimulatorGuestView::ListenToBack() {
    AddSE(_backButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { _onBack.Publish({}); });
}

Task<> DJSimulatorGuestView::ShowAsync(float duration, CancellationToken cancelToken) {
    gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(_backButton);
    Prepare();
    _showAnimation->Rewind();
    _showAnimation->Play();
    // Done when the slower of the two is: the animation has its own length, whatever the duration
    // of the fade.
    co_await WhenAll(FadeTo(*_canvas, 1, duration).Wait(cancelToken), FinishAsync(_showAnimation, cancelToken));
}

Task<> DJSimulatorGuestView::HideAsync(float duration, CancellationToken cancelToken) {
    co_await FadeTo(*_canvas, 0, duration).Wait(cancelToken);
    // Not reached when the fade is cancelled; the view then stays active.
    gameObject().SetActive(false);
}

// ---- the light stick

Task<> DJSimulatorLightStickConfigView::InitializeAsync() {
    // Makes the two indexes equal, so that Render(false) below marks the buttons without starting
    // a cross-fade.
    _prevAnimationIndex = AnimationIndex;
    ListenToBack();
    // Colours begin at 1, since 0 means no colour; animations begin at 0.
    Listen(_colorButtons, 1, ColorIndex);
    Listen(_animationButtons, 0, AnimationIndex);
    Render(false);
    std::vector<Task<>> rings;
    // The place in the list is the number in the file name: the third ring loads bg_arm_2.png.
    for (size_t i = 0; i < _circleBackgrounds.size(); ++i)
        rings.push_back(LoadInto(*_circleBackgrounds[i], Format("ondemand/dj_simulator/bg_arm_{0}.png", i)));
    return WhenAll(std::move(rings));
}

void DJSimulatorLightStickConfigView::Listen(const std::vector<Ptr<Button>>& buttons, size_t first, int& choice) {
    // Gaps in the list are skipped but still counted, so a button's place remains its number. The
    // handler keeps a reference to `choice`, which must therefore be a field of this view and not
    // a local variable.
    for (size_t i = first; i < buttons.size(); ++i)
        if (buttons[i])
            AddSE(buttons[i]->OnClick()).Subscribe([this, i, &choice] {
                choice = int(i);
                _onSelect.Publish({});
            });
}

void DJSimulatorLightStickConfigView::Mark(const std::vector<Ptr<Button>>& buttons,
                                           const std::vector<Ptr<GameObject>>& marks, size_t chosen) {
    // The chosen button cannot be pressed, so the same choice is not sent twice in a row. A
    // negative index, cast to size_t, matches no button and no mark.
    for (size_t i = 0; i < buttons.size(); ++i)
        if (buttons[i])
            buttons[i]->SetInteractable(i != chosen);
    for (size_t i = 0; i < marks.size(); ++i)
        if (marks[i])
            marks[i]->SetActive(i == chosen);
}

void DJSimulatorLightStickConfigView::Render(bool forceUpdate) {
    Mark(_colorButtons, _colorButtonsSelectedObj, size_t(ColorIndex));
    Mark(_animationButtons, _animationButtonsSelectedObj, size_t(AnimationIndex));
    // Without a colour the stick keeps the picture it has.
    if (ColorIndex >= 1)
        _lightStickImage->SetSprite(_lightSprites.at(size_t(ColorIndex)));
    // The exchange stands first so that it runs even with forceUpdate. Going from 1 to 2 it
    // returns 1, which differs from 2, and the cross-fade starts; a change of colour alone leaves
    // the animation running.
    if (std::exchange(_prevAnimationIndex, AnimationIndex) == AnimationIndex && !forceUpdate)
        return;
    constexpr float CrossFadeSeconds = 0.1f;
    _lightAnimation->CrossFade(_lightAnimationClips.at(size_t(AnimationIndex))->Name(), CrossFadeSeconds);
}

// ---- the stamps

Task<> DJSimulatorGuestStampSelectView::InitializeAsync() {
    ListenToBack();
    _stampSelect->Initialize(StampPageCellCount);
    _stampSelect->OnSelected()
        .Subscribe([this](const StampMaster::Row& stamp) { _onSelect.Publish(stamp->Id); })
        .AddTo(*this);
    return LoadInto(*_background, "ondemand/dj_simulator/bg_stamp.png");
}

Task<> DJSimulatorTargetStampView::ShowAsync(int stampId, CancellationToken cancelToken) {
    // Set before anything can fail or wait, as OnSelect reads it at the click.
    _stampId = stampId;
    // Hidden while a known stamp gets its picture; if the token is cancelled by then, the throw
    // below leaves it hidden. The picture itself is not awaited and may appear later than the
    // view.
    gameObject().SetActive(false);
    if (const auto stamp = StampMaster::GetOrDefault(stampId)) {
        BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()),
                  *_stampButton->GetComponent<Image>(), cancelToken)
            .Forget();
        cancelToken.ThrowIfCanceled();
    }
    _canvasGroup->SetAlpha(1); // the last time it has faded out
    gameObject().SetActive(true);
    _animation->Rewind();
    _animation->Play();
    co_await FinishAsync(_animation, cancelToken);
}

Task<> DJSimulatorTargetStampView::HideAsync(float duration, CancellationToken cancelToken) {
    co_await FadeTo(*_canvasGroup, 0, duration).Wait(cancelToken);
    gameObject().SetActive(false);
}

Stream<int> DJSimulatorTargetStampView::OnSelect() const {
    // The id is looked up at each click, so one subscription, made before any stamp was shown,
    // serves all later ones.
    return _stampButton->OnClick().Select([this](Unit) { return _stampId; });
}

} // namespace Zav
