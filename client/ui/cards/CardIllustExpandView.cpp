/*
 * Moves an illustration through the states small, fitted and largest. The three images stand at
 * their final places, and a separate copy travels between them while the real ones are switched on
 * and off. `Expand` prepares textures and layout, then takes the first step; later steps come from
 * the buttons or the back key. `_state` changes only when a transition ends, so input stays
 * blocked until then.
 */
#include "client/ui/cards/CardIllustExpandView.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"

COMPONENT(Zav::CardIllustExpandView)

namespace Zav {
namespace {

constexpr float FadeSeconds = 0.2f;

// Takes the x component of the transformed x axis, which is the scale only for objects that are
// not rotated.
float GetScale(const Transform& transform) { return transform.LocalToWorld().Direction({1, 0, 0}).x; }

/// Returns the image's size in the local units of another object.
Vector2 GetSizeWithin(const Transform& space, const RawImage& image) {
    // An image of 400 x 200 with world scale 0.5 measures 200 x 100 in a space of scale 1.
    return image.rect().Size() * (GetScale(image.transform()) / GetScale(space));
}

} // namespace

void CardIllustExpandView::Awake() {
    AddSE(_expandButton->OnClick()).Subscribe([this] { Step(); });
    AddSE(_shrinkButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { Step(); });
}

void CardIllustExpandView::Expand(const Card* card) {
    const RawImage& small = *_images.at(size_t(State::Small));
    const auto texture = small.Texture();
    if (!texture)
        return;
    for (const auto& image : _images)
        image->SetTexture(texture);
    _animateIllust->SetTexture(texture);
    // Uses the proportions of the small image, because the texture of an animated card has others.
    const Vector2 size = small.rect().Size();
    for (const auto& fitter : _fitters)
        fitter->SetAspectRatio(size.x / size.y);
    Layout::Rebuild(gameObject().rect()); // so that the final positions of the larger images are known

    RectTransform& largest = _images.at(size_t(State::Expand))->rect();
    if (card)
        AdjustCardIllustFullScreenPosition(*card, largest);
    else
        Zarodor::Extensions::SetAnchoredPositionY(largest, 0);
    Step();
    ListenToBackKey();
}

void CardIllustExpandView::ListenToBackKey() {
    // The view may be gone while the callback is registered, so the condition tests the pointer
    // before it reads the state.
    const Ptr<CardIllustExpandView> self = this;
    AndroidBackKey::RegisterCallback(
        [self] {
            // Goes straight back to the small image, from the fitted state as well as from the
            // largest.
            self->ChangeState(State::Small);
            return true;
        },
        [self] { return !self || self->_state.Value() == State::Small; });
}

void CardIllustExpandView::ChangeState(State next) {
    const Ptr<RawImage> from = _images.at(size_t(_state.Value())), to = _images.at(size_t(next));
    const bool isLargest = next == State::Expand;
    // A part of the small image may be outside its frame. So the animated copy fades in and out there, instead of
    // suddenly covering the surroundings.
    const bool fadesIn = _state.Value() == State::Small, fadesOut = next == State::Small;
    expandIllustScrollRect->SetHorizontal(isLargest);
    expandIllustScrollRect->SetVertical(isLargest);

    const Transform& space = *_animateIllust->transform().Parent();
    _animateIllust->transform().SetPosition(from->transform().Position());
    // The images may have differently scaled parents, so the size is converted to the space of the
    // copy's parent.
    _animateIllust->rect().SetSize(GetSizeWithin(space, *from));
    _animateIllust->gameObject().SetActive(true);
    _animateIllust->SetAlpha(fadesIn ? 0 : 1);
    if (fadesIn)
        FadeTo(*_animateIllust, 1, FadeSeconds);
    else
        from->SetEnabled(false);
    if (fadesOut) {
        to->SetEnabled(true);
        // The fade fills the end of the movement: it starts after 0.5 - 0.2 = 0.3 seconds.
        // `FadeSeconds` must not exceed `AnimationDuration`, or the delay would be negative.
        FadeTo(*_animateIllust, 0, FadeSeconds).SetDelay(AnimationDuration - FadeSeconds);
    }

    const Color background = _backgroundColors.at(size_t(next));
    // A fully transparent background must let input through to what lies behind it.
    _background->SetHitTarget(background.a > 0);
    _expandButton->gameObject().SetActive(next == State::Fit);
    _shrinkButton->gameObject().SetActive(isLargest);
    // The completion callback shares this handle and releases it last. A tap during the movement
    // would otherwise start a second step from the old state.
    const auto block = std::make_shared<Zarodor::Input::InputBlockController::Handle>(
        Zarodor::Input::InputBlockController::BlockWithUsing());
    MoveTo(_animateIllust->transform(), to->transform().Position(), AnimationDuration).SetEase(Ease::InOutBack);
    ColorTo(*_background, background, AnimationDuration).SetEase(Ease::InOutBack);
    // All three movements last equally long, so the end of this one can finish the whole
    // transition.
    SizeTo(_animateIllust->transform(), GetSizeWithin(space, *to), AnimationDuration)
        .SetEase(Ease::InOutBack)
        .OnComplete([this, from, to, next, block] {
            _animateIllust->gameObject().SetActive(false);
            from->SetEnabled(false);
            to->SetEnabled(true);
            _state.SetValue(next);
            block->Dispose();
        });
}

} // namespace Zav
