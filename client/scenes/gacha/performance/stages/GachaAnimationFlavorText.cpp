/*
 * Runs the letter animation of a card's message for a fixed total time; the label appears when it
 * plays and is hidden when the component is disabled.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationFlavorText.h"

COMPONENT(Zav::GachaAnimationFlavorText)

namespace Zav {

Task<> GachaAnimationFlavorText::PlayAsync(CancellationToken token) {
    gameObject().SetActive(true);
    _flavor->gameObject().SetActive(true);
    _textAnimation->SetTotalDuration(TotalDuration);
    try {
        co_await _textAnimation->PlayAsync(token);
    } catch (const OperationCanceled&) {
    }
}

void GachaAnimationFlavorText::OnDisable() {
    if (_flavor)
        _flavor->gameObject().SetActive(false);
}

} // namespace Zav
