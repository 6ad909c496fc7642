/*
 * Shows one flier over the screen and lets the player pan, zoom and close it. ShowAsync loads the
 * picture, rotates a portrait one in the background and fades in; HideAsync fades out and resets
 * the view. Update passes the touches to TouchBack, DragAndMove and PinchScaleFlier in turn, and
 * the latter two limit the position through ClampToWindow. While _fading is set, touches and the
 * back key have no effect.
 */
#include "client/ui/fliers/FlierFullscreenDisplay.h"

#include "client/app/textures/TextureCache.h"
#include "engine/core/Background.h"
#include "engine/core/Rounding.h"
#include "engine/core/Time.h"
#include "engine/input/BackKey.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicTweens.h"

#include <numbers>

COMPONENT(Zav::FlierFullscreenDisplay)

namespace Zav {
namespace {

// Goes through the target's pixels and turns each back around the centre to find its source, so
// that no gaps appear. At 90 degrees a source of 4 by 2 gives a target of 2 by 4, whose pixel (0,
// 0) comes from (0, 1).
Bitmap Rotate(const Bitmap& from, float angleDegrees) {
    const double angle = angleDegrees * std::numbers::pi / 180, cos = std::cos(angle), sin = std::sin(angle);
    const double width = from.Width(), height = from.Height();
    const auto nearest = [](double value) { return int(std::lrint(value)); }; // rounds halves to the even number
    Bitmap to(nearest(std::abs(cos * width) + std::abs(sin * height)),
              nearest(std::abs(sin * width) + std::abs(cos * height)));
    for (int y = 0; y < to.Height(); ++y)
        for (int x = 0; x < to.Width(); ++x) {
            const double dx = x - (to.Width() - 1) / 2.0, dy = y - (to.Height() - 1) / 2.0;
            // Rounds first, so that floating-point errors do not cut off an edge.
            const int fromX = nearest((width - 1) / 2 + cos * dx + sin * dy);
            const int fromY = nearest((height - 1) / 2 + cos * dy - sin * dx);
            if (fromX >= 0 && fromX < from.Width() && fromY >= 0 && fromY < from.Height())
                to.At(x, y) = from.At(fromX, fromY);
        }
    return to;
}

} // namespace

Task<std::shared_ptr<Texture>> FlierFullscreenDisplay::RotateTexture(std::shared_ptr<Texture> source,
                                                                     float angleDegrees) {
    Bitmap pixels = co_await Background::Run(
        source->Name(), [from = source->Read(), angleDegrees] { return Rotate(from, angleDegrees); });
    co_return std::make_shared<Texture>(std::move(pixels), source->Name(), Texture::Mipmaps::No);
}

Task<> FlierFullscreenDisplay::ShowAsync(FlierMaster::Row master) {
    auto texture = co_await TextureCache::Instance().GetOrLoadAsync(master->FlierImagePath());
    if (texture && master->NeedRotate)
        texture = co_await RotateTexture(texture, 90);
    // Checked after loading, as the viewer may be gone by then. The exchange comes last, so that a
    // failed load does not mark the viewer as open; of two requests, the first to finish loading
    // wins.
    if (!IsAlive() || !texture || std::exchange(_isOpen, true))
        co_return;
    _image->SetTexture(std::move(texture));
    _aspectRatioFitter->SetAspectRatio(master->NeedRotate ? PortraitRatio : LandscapeRatio);
    // Forgets the last press, so that releasing a finger that was down before the viewer opened
    // does not close it.
    _startTouchTime.reset();
    gameObject().SetActive(true);
    _backKey = BackKey::Listen([this] {
        if (!_fading)
            HideAsync().Forget();
        return true;
    });
    _backKey.AddTo(*this);
    co_await FadeAsync(1);
}

Task<> FlierFullscreenDisplay::HideAsync() {
    co_await FadeAsync(0);
    if (!IsAlive())
        co_return;
    // Resets zoom and pan after the fade, so that the next flier opens unscaled and in its
    // starting position.
    _rectTransform->SetLocalScale({1, 1, 1});
    _rectTransform->SetAnchoredPosition({});
    _backKey.Dispose();
    _isOpen = false;
    gameObject().SetActive(false);
}

Task<> FlierFullscreenDisplay::FadeAsync(float alpha) {
    _fading = true;
    co_await FadeTo(*_canvasGroup, alpha, FadeTime).Wait();
    _fading = false;
}

void FlierFullscreenDisplay::Update() {
    if (_fading || Touches::All().empty())
        return;
    TouchBack();
    DragAndMove();
    PinchScaleFlier();
}

void FlierFullscreenDisplay::TouchBack() {
    const Touch& touch = Touches::All().front();
    // A press at 10.00 s that ends at 10.10 s closes the viewer, one that ends at 10.20 s does
    // not.
    if (touch.phase == TouchPhase::Began) {
        _isDragging = false;
        _startTouchTime = Time::Now();
    } else if (touch.IsUp() && _startTouchTime && Time::Now() - *_startTouchTime < LongTouchBorder)
        HideAsync().Forget();
}

void FlierFullscreenDisplay::DragAndMove() {
    const Touch& touch = Touches::All().front();
    const auto position = Canvas::ToLocal(touch.position, *_parentRect);
    if (Touches::All().size() != 1 || touch.IsUp() || touch.phase == TouchPhase::Began || !position) {
        _isDragging = false;
    } else if (std::exchange(_isDragging, true)) {
        // Adds the whole way since the start of the drag: with the image at 10 and the finger gone
        // from 100 to 130, the image goes to 40, before the limit.
        _rectTransform->SetAnchoredPosition(ClampToWindow(_dragStartPos + *position - _touchStartPos));
    } else {
        // Measured here instead of at the press, so that the finger that remains after a pinch causes no jump.
        _touchStartPos = *position;
        _dragStartPos = _rectTransform->AnchoredPosition();
    }
}

void FlierFullscreenDisplay::PinchScaleFlier() {
    const auto touches = Touches::All();
    if (touches.size() < 2)
        return;
    const float distance = (touches[0].position - touches[1].position).Length();
    const auto either = [&](TouchPhase phase) { return touches[0].phase == phase || touches[1].phase == phase; };
    if (either(TouchPhase::Began)) {
        _zoomStartDistance = distance;
        _zoomStartScale = _rectTransform->LocalScale().x;
    } else if (either(TouchPhase::Moved) && !Approximately(_zoomStartDistance, 0)) {
        // Scales by the ratio of the distances: from 200 to 300 at scale 1 gives 1.5, and 500
        // would give 2.5 but stops at MaxScale.
        const float scale = std::clamp(_zoomStartScale * distance / _zoomStartDistance, MinScale, MaxScale);
        _rectTransform->SetLocalScale({scale, scale, scale});
        // A smaller scale narrows the allowed range, so the position is limited anew.
        _rectTransform->SetAnchoredPosition(ClampToWindow(_rectTransform->AnchoredPosition()));
    }
}

Vector2 FlierFullscreenDisplay::ClampToWindow(Vector2 rawPosition) const {
    // An image of 1600 by 900 at scale 2 in a window of 1600 by 1000 exceeds it by 1600 and 800,
    // so it may move 800 and 400 either way. At scale 1 the height falls short by 100; the
    // absolute value then allows 50 either way and keeps clamp's lower limit from passing the
    // upper one.
    const Vector2 excess = _image->rect().Size() * _rectTransform->LocalScale().x - _parentRect->Size();
    const float x = std::abs(excess.x) / 2, y = std::abs(excess.y) / 2;
    return {std::clamp(rawPosition.x, -x, x), std::clamp(rawPosition.y, -y, y)};
}

} // namespace Zav
