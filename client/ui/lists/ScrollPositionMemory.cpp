/*
 * Saves a tab's scroll offset when its toggle goes off, and restores it when the tab is selected.
 * The toggle subscriptions share ownership of the positions, so these outlive the
 * ScrollPositionMemory object itself.
 */
#include "client/ui/lists/ScrollPositionMemory.h"

namespace Zav {
namespace {

void MoveTo(RectTransform& content, float Vector2::* axis, float value) {
    Vector2 position = content.AnchoredPosition();
    position.*axis = value;
    content.SetAnchoredPosition(position);
}

Task<> RestoreAsync(Ptr<RectTransform> content, Ptr<ScrollView> scrollRect, float Vector2::* axis, float value) {
    MoveTo(*content, axis, value);
    // Until the tab's content has its height, the scroll view moves back from what was beyond the previous tab's end.
    co_await AfterLayout(scrollRect->DestroyToken());
    MoveTo(*content, axis, value);
    // Remaining speed would carry the content away from the restored position.
    scrollRect->StopMovement();
}

} // namespace

ScrollPositionMemory::ScrollPositionMemory(const Toggles& toggles, std::function<float()> getContentPosition)
    : _contentPositions(std::make_shared<std::vector<float>>(toggles.size())) {
    // StartWith runs the handler at once, so a tab that is off at first begins with the content's
    // position at this moment, not necessarily with 0.
    for (size_t i = 0; i < toggles.size(); ++i)
        toggles[i]->OnChanged().StartWith(toggles[i]->IsOn()).Subscribe([=, positions = _contentPositions](bool isOn) {
            if (!isOn)
                (*positions)[i] = getContentPosition();
        });
}

Disposable ScrollToggleExtensions::Bind(const Toggles& toggles, Ptr<RectTransform> content, Ptr<ScrollView> scrollRect,
                                        bool isVertical) {
    const auto axis = isVertical ? &Vector2::y : &Vector2::x;
    // The toggles may change after the content is gone, hence the check before reading it.
    const ScrollPositionMemory memory(toggles, [=] { return content ? content->AnchoredPosition().*axis : 0; });
    return OnSelectChanged(toggles, false)
        .Subscribe(
            [=](int index) { RestoreAsync(content, scrollRect, axis, memory.GetScrollPosition(index)).Forget(); })
        .AddTo(*scrollRect);
}

} // namespace Zav
