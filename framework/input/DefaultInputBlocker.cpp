/*
 * Turns the published block and release signals into a graphic that does or does not take touches,
 * and passes the same flag to the engine's Background.
 */
#include "framework/input/DefaultInputBlocker.h"

#include "engine/core/Background.h"
#include "framework/input/InputBlockController.h"

COMPONENT(Zarodor::Input::DefaultInputBlocker)

namespace Zarodor::Input {

void DefaultInputBlocker::Awake() {
    // Builds both handlers, which differ only in the captured flag.
    const auto set = [this](bool isBlocking) {
        return [this, isBlocking] {
            _image->SetHitTarget(isBlocking);
            engine::Background::SetAwaited(isBlocking);
        };
    };
    InputBlockController::OnBlock().Subscribe(set(true)).AddTo(*this);
    InputBlockController::OnRelease().Subscribe(set(false)).AddTo(*this);
}

} // namespace Zarodor::Input
