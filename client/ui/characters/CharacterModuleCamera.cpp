/*
 * Pans and zooms the camera that films the character, and fits picture and camera to the
 * orientation of the screen. A swipe moves the camera up or down within bounds that are computed
 * when the touch begins, and a pinch changes its orthographic size; both act only while the model
 * is pressed. The camera and its default height and size come from ConnectModel, so until a model
 * is connected there is nothing to move.
 */
#include "client/app/extensions/CanvasScalerExtensions.h"
#include "client/ui/characters/CharacterModule.h"
#include "engine/input/Touches.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/extensions/TransformExtensions.h"

// Panning and zooming of the character's camera.

namespace Zav {
namespace {

constexpr float Nearest = 0.29f, Farthest = 1.16f; // the camera's orthographic size

bool IsPortrait() { return Screen::Height() > Screen::Width(); }

/// How much higher than average the face is, in world units.
float FaceHeight(const std::string& name) {
    // The table is in thousandths: an entry of 120 raises both swipe bounds by 0.12.
    return Zarodor::Extensions::GetOrDefault(Zarodor::ADV::ADVTable::CharacterFacePosition(), name).y / 1000;
}

} // namespace

void CharacterModule::SwipeMove() {
    constexpr float UnitsPerCameraSize = 1280;
    const auto touches = Touches::All();
    const auto local = touches.empty() ? std::nullopt : Canvas::ToLocal(touches[0].position, *_characterPanel);
    if (!local)
        return;
    if (touches[0].phase == TouchPhase::Began) {
        _characterSwipeMovePreviousPosY = local->y;
        const float base = _cameraInitPosY + FaceHeight(Zarodor::Extensions::RemoveRichTextTag(_characterName->Text()));
        // With a base of 1, the camera may move between 0.2 and 1.1 in landscape, and between 0.3
        // and 1.4 in portrait.
        _swipeUnderHeight = base + (IsPortrait() ? 0.4f : 0.1f);
        _swipeOverHeight = base - (IsPortrait() ? 0.7f : 0.8f);
    }
    if (!IsModelPressed())
        return;

    // Scaled by the camera size, so that the figure follows the finger at any zoom: at size 0.58,
    // a swipe of 128 units moves the camera by 0.058, against the direction of the finger.
    const float delta =
        _live2DCamera->OrthographicSize() * (local->y - _characterSwipeMovePreviousPosY) / UnitsPerCameraSize;
    const float wanted = _live2DCamera->transform().Position().y - delta;
    const float allowed = std::clamp(wanted, _swipeOverHeight, _swipeUnderHeight);
    Zarodor::Extensions::SetPositionY(_live2DCamera->transform(), allowed);
    // At a bound the old finger position is kept, so the camera moves away from it only when the
    // finger has come back past that position.
    if (allowed == wanted)
        _characterSwipeMovePreviousPosY = local->y;
}

void CharacterModule::PinchScaleCharacter() {
    constexpr float PixelsPerCameraSize = 1920;
    const auto touches = Touches::All();
    if (!IsModelPressed() || touches.size() < 2)
        return;
    const Vector2 span = touches[0].position - touches[1].position;
    const Vector2 previousSpan = span - (touches[0].movement - touches[1].movement);
    // Fingers that move apart zoom in: from 400 to 592 pixels, the size shrinks by 0.1.
    const float change = (previousSpan.Length() - span.Length()) / PixelsPerCameraSize;
    _live2DCamera->SetOrthographicSize(std::clamp(_live2DCamera->OrthographicSize() + change, Nearest, Farthest));
}

void CharacterModule::ResetCamera() {
    if (!_live2DCamera)
        return;
    const Vector3 position = _live2DCamera->transform().Position();
    MoveTo(_live2DCamera->transform(), {position.x, _cameraInitPosY, position.z}, FadeTime);
    const Ptr<Transform> display = _character->Controller()->CrossFader->CharaDisplay->transform();
    // The start values are captured, because each step overwrites the current ones.
    const auto reset = [camera = _live2DCamera, display, size = _live2DCamera->OrthographicSize(),
                        usualSize = _defaultOrthographicSize, scale = display->LocalScale()](float progress) {
        camera->SetOrthographicSize(Lerp(size, usualSize, progress));
        display->SetLocalScale(Lerp(scale, {1, 1, 1}, progress));
    };
    Tween::Between<float>(0, 1, FadeTime, reset).TieTo(*_live2DCamera);
}

void CharacterModule::RescaleCharacterSize() {
    SwapScreenResolution(*_canvas);
    if (!_live2DCamera)
        return;
    RectTransform& display = _character->Controller()->CrossFader->CharaDisplay->rect();
    if (IsPortrait()) {
        // Saved only once, as another call in portrait would save the position that is already
        // moved.
        if (!_positionInLandscape)
            _positionInLandscape = display.AnchoredPosition();
        display.SetLocalPosition({});
    } else if (_positionInLandscape) {
        display.SetAnchoredPosition(*std::exchange(_positionInLandscape, std::nullopt));
    }
    // The picture reaches the upper edge of the screen, so that nothing else cuts off a figure that is swiped up.
    const Vector2 canvas = _canvas->ReferenceSize();
    const float height = std::max(canvas.x * float(Screen::Height()) / float(Screen::Width()), canvas.y);
    // Puts the upper edge of a centred picture at the top: for a height of 1440, a position of -60
    // and a picture of 1200, the scale is (1440 + 120) / 1200 = 1.3.
    const float scale = std::max((height - 2 * display.LocalPosition().y) / display.Size().y, 1.f);
    display.SetLocalScale({scale, scale, 1});
    // Picture and camera size grow by the same factor, which keeps the figure as large as before.
    _live2DCamera->SetOrthographicSize(_defaultOrthographicSize * scale);
    if (IsPortrait()) { // the whole figure, standing on the floor of the background
        constexpr float BelowMiddle = 0.26f;
        _live2DCamera->SetOrthographicSize(Farthest);
        Zarodor::Extensions::SetPositionY(_live2DCamera->transform(), _cameraInitPosY - BelowMiddle);
    }
}

} // namespace Zav
