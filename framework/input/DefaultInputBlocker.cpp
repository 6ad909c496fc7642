#include "framework/input/DefaultInputBlocker.h"

#include "framework/input/InputBlockController.h"

COMPONENT(Zarodor::Input::DefaultInputBlocker)

namespace Zarodor::Input {

void DefaultInputBlocker::Awake() {
    InputBlockController::OnBlock().Subscribe([this] { _image->SetHitTarget(true); }).AddTo(*this);
    InputBlockController::OnRelease().Subscribe([this] { _image->SetHitTarget(false); }).AddTo(*this);
}

} // namespace Zarodor::Input
