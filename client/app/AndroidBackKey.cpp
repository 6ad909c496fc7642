#include "client/app/AndroidBackKey.h"

#include "client/app/Toast.h"
#include "engine/input/BackKey.h"
#include "framework/input/InputBlockController.h"

namespace Zav {
namespace {

bool TryClick(Button& button) {
    const bool canClick = button.CanReact();
    if (canClick)
        button.Click();
    return canClick;
}

} // namespace

void AndroidBackKey::RegisterCallback(std::function<bool()> callback, std::function<bool()> removeFunc) {
    BackKey::Listen(std::move(callback), std::move(removeFunc));
}

void AndroidBackKey::RegisterClickCallback(Ptr<Button> button) {
    RegisterCallback([button] { return TryClick(*button); }, [button] { return !button; });
}

void AndroidBackKey::RegisterClickCallbackWhileShown(Ptr<Button> button) {
    RegisterCallback([button] { return TryClick(*button); },
                     [button] { return !button || !button->IsActiveAndEnabled(); });
}

void AndroidBackKey::Initialize() {
    BackKey::IgnoreWhile(Zarodor::Input::InputBlockController::IsBlocking);
    BackKey::SetRefused([] { Toast::Show(DefinedGameTextType::AndroidToast); });
}

} // namespace Zav
