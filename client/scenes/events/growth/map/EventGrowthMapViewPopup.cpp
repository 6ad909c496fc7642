/*
 * Shows all blocks in a popup of their own, opened at the player's block, with a button that
 * scrolls back there. Each cell works out its distance from the player whenever it gets new
 * content.
 */
#include "client/scenes/events/growth/map/EventGrowthMapViewPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::EventGrowthMapBlockCarouselCellForPopup)
COMPONENT(Zav::EventGrowthMapViewPopup)

namespace Zav {

void EventGrowthMapBlockCarouselCellForPopup::UpdateContent(const EventGrowthMapBlockModel& model) {
    // Set before the base class updates the cell, so IsBossDead already answers for the new model.
    _currentBlockIndex = model.CurrentBlockIndex;
    EventGrowthMapBlockCarouselCell::UpdateContent(model);
    // With the player on block 5, block 7 shows 2. Block 4 gives -1, so its number is hidden.
    const int steps = Index() - model.CurrentBlockIndex;
    SelectBlock(steps == 0);
    _myPin->gameObject().SetActive(steps == 0);
    if (steps == 0)
        PlacePin();
    SetActiveFromParent(*_textBlockIndex, steps >= 0);
    SetInt(*_textBlockIndex, steps);
}

void EventGrowthMapBlockCarouselCellForPopup::PlacePin() {
    constexpr float BouncedY = -30, BounceSeconds = 0.5f;
    const Vector3 place = _pinPlace->Position();
    // Moves the place and not the pin, whose own position belongs to the bounce.
    _pinPlace->SetPosition({place.x, BlockWorldPosY(), place.z});
    // The bounce never ends, so it is started once per cell, however often the content changes.
    if (!std::exchange(_isTweenSet, true))
        AnchoredMoveToY(*_myPin, BouncedY, BounceSeconds).SetEase(Ease::InOutQuad).SetLoops(-1, Loop::Yoyo);
}

Task<> EventGrowthMapViewPopup::ShowAsync(std::vector<EventGrowthMapBlockModel> blocks, int currentBlockIndex) {
    SetTitle("The whole way");
    _blockCarousel->SetData(std::move(blocks));
    _blockCarousel->Select(currentBlockIndex, true, 0);
    AddSE(_goCurrentButton->OnClick()).Subscribe([=, this] { _blockCarousel->Select(currentBlockIndex, true, 0.5f); });
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
