/*
 * Runs a mode in which two selections name the items to swap. ToggleMode shows or hides the object
 * and forgets any mark. The first selection places the frame, and the second passes both indices
 * to onSwap, or only removes the mark if it is the same item. Selections during a running swap are
 * ignored.
 */
#include "client/ui/lists/Swapper.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/core/Finally.h"

COMPONENT(Zav::Swapper)

namespace Zav {

void Swapper::Initialize() {
    for (const auto& button : _modeToggleButtons)
        AddSE(button->OnClick()).Subscribe([this] { ToggleMode(); }).AddTo(*this);
}

void Swapper::ToggleMode() {
    DropMark();
    gameObject().SetActive(!IsActive());
    if (!IsActive())
        return;
    const Ptr<Swapper> self = *this;
    AndroidBackKey::RegisterCallback(
        [self] {
            // Acts as a tap on the first button, so every subscriber to its click runs. The list
            // of buttons must not be empty.
            self->_modeToggleButtons.front()->OnClick().Publish();
            return true;
        },
        [self] { return !self || !self->IsActive(); });
}

void Swapper::DropMark() {
    _targetIndex.reset();
    if (_targetFrame)
        _targetFrame->gameObject().SetActive(false);
}

Task<> Swapper::SelectSwapTargetAsync(int targetIndex, Ptr<RectTransform> targetObject,
                                      std::function<Task<>(int, int)> onSwap) {
    if (_isSwapping)
        co_return;
    if (!_targetIndex) {
        _targetIndex = targetIndex;
        // With equal pivots, equal positions make the two rectangles coincide.
        _targetFrame->SetPivot(targetObject->Pivot());
        const Vector2 size = targetObject->Size();
        // The two parents may differ in scale, so the size goes through world space: 100 at a
        // scale of 2 is 200 there, and 50 under a parent scaled by 4.
        const Vector3 inWorld = targetObject->LocalToWorld().Direction({size.x, size.y, 0});
        _targetFrame->SetSize(_targetFrame->Parent()->WorldToLocal().Direction(inWorld).XY());
        _targetFrame->SetPosition(targetObject->Position());
        _targetFrame->gameObject().SetActive(true);
        co_return;
    }
    if (*_targetIndex != targetIndex) {
        _isSwapping = true;
        // Clears the flag on every way out, even when onSwap throws.
        const Disposing done{Disposable([this] { _isSwapping = false; })};
        co_await OnError<OperationCanceled>(onSwap(*_targetIndex, targetIndex), [this] { DropMark(); });
    }
    DropMark();
}

} // namespace Zav
