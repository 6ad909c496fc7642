#include "client/ui/lists/ScrollPositionMemory.h"

namespace Zav {
namespace {

Task<> StopNextFrameAsync(Ptr<ScrollView> scrollRect) {
    co_await NextFrame(scrollRect->DestroyToken());
    scrollRect->StopMovement();
}

} // namespace

ScrollPositionMemory::ScrollPositionMemory(const Toggles& toggles, std::function<float()> getContentPosition)
    : _contentPositions(std::make_shared<std::vector<float>>(toggles.size())) {
    for (size_t i = 0; i < toggles.size(); ++i)
        toggles[i]->OnChanged().StartWith(toggles[i]->IsOn()).Subscribe([=, positions = _contentPositions](bool isOn) {
            if (!isOn)
                (*positions)[i] = getContentPosition();
        });
}

Disposable ScrollToggleExtensions::Bind(const Toggles& toggles, Ptr<RectTransform> content, Ptr<ScrollView> scrollRect,
                                        bool isVertical) {
    const auto axis = isVertical ? &Vector2::y : &Vector2::x;
    const ScrollPositionMemory memory(toggles, [=] { return content ? content->AnchoredPosition().*axis : 0; });
    return OnSelectChanged(toggles, false)
        .Subscribe([=](int index) {
            Vector2 position = content->AnchoredPosition();
            position.*axis = memory.GetScrollPosition(index);
            content->SetAnchoredPosition(position);
            StopNextFrameAsync(scrollRect).Forget();
        })
        .AddTo(*scrollRect);
}

} // namespace Zav
