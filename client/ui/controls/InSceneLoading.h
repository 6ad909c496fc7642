#pragma once
#include "client/Namespace.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

/// The indicator that a screen lays over itself while it fetches something. There is one at a time, and it goes with
/// its screen.
///
///     const auto loading = InSceneLoading::ShowWithUsing(50);
///     co_await LoadEverythingAsync();
class InSceneLoading : public Component {
  public:
    static constexpr float Duration = 0.2f; ///< seconds of each fade
    using Scope = Zarodor::Input::InputBlockController::Handle;

    /// Ends when it has faded in. It replaces an indicator that is still shown.
    static Task<> ShowAsync(int sortOrder);
    /// Fades out from wherever the fade-in has come. Does nothing without an indicator.
    static Task<> HideAsync();
    /// Shows it until the result is disposed or leaves its scope.
    [[nodiscard]] static Scope ShowWithUsing(int sortOrder);

    FIELDS(own(_canvas), own(_canvasGroup), _image)

  private:
    Task<> FadeAsync(float alpha);

    Ptr<Canvas> _canvas;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Image> _image;
    Tween _fade;
};

} // namespace Zav
