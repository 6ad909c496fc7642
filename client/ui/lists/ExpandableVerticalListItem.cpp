/*
 * Connects a row's toggle to its content. A change plays a sound, loads the content if that has
 * not succeeded yet, and then animates mask, row and icon together. The row's target size is
 * published before the tweens start, so that a list can scroll while the row grows.
 */
#include "client/ui/lists/ExpandableVerticalListItem.h"

#include "client/app/sound/SoundPlayer.h"
#include "engine/ui/layout/Layout.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

void ExpandableItem::Start() {
    _toggle->OnChanged().Subscribe([this](bool isOn) { HandleToggleAsync(isOn).Forget(); });
    Zarodor::Extensions::SetSizeDeltaY(*_expandableMask, 0);
    Zarodor::Extensions::SetLocalScaleY(*_toggleIcon, -1);
}

Stream<float> ExpandableItem::OnSizeChanged() {
    return EveryChange(*this, [this] { return _rectTransform->Size().y; });
}

Task<> ExpandableItem::HandleToggleAsync(bool isOn) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    SoundPlayer::SE().Play(isOn ? OutgameSE::OK : OutgameSE::Cancel);
    if (isOn && !_dataAlreadySet) {
        try {
            co_await SetExpandDataAsync();
        } catch (...) {
            if (_toggle)
                _toggle->SetOnSilently(false); // the row has not expanded
            throw;
        }
        // AnimateAsync reads the content's height right after this, so the layout must already
        // include the loaded data.
        Layout::Rebuild(*_expandable);
        _dataAlreadySet = true;
    }
    co_await AnimateAsync(isOn);
}

Task<> ExpandableItem::AnimateAsync(bool isOn) {
    const float contentHeight = _expandable->Size().y, direction = isOn ? 1 : -1;
    // The target is relative to the present size: with content of 250, a row of 100 goes to 350,
    // and collapsing subtracts 250 again. Expanding and collapsing must therefore alternate
    // without overlapping, for which HandleToggleAsync keeps its input block until the animation
    // ends.
    const Vector2 size = _rectTransform->SizeDelta() + Vector2(0, direction * contentHeight);
    _sizeSetSubject.Publish(size.y);
    Vector3 iconScale = _toggleIcon->LocalScale();
    iconScale.y = direction;
    Sequence sequence;
    sequence
        .Append(SizeTo(*_expandableMask, {_expandableMask->SizeDelta().x, isOn ? contentHeight : 0}, _toggleDuration))
        .Join(SizeTo(*_rectTransform, size, _toggleDuration))
        .Join(ScaleTo(*_toggleIcon, iconScale, _toggleDuration))
        .TieTo(*this);
    return sequence.Wait();
}

} // namespace Zav
