#pragma once
#include "client/Namespace.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

/// The loading indicator above a screen's content. There is only one at a time, and it is destroyed with its screen.
///
///     const auto loading = InSceneLoading::ShowWithUsing(50);
///     co_await LoadEverythingAsync();
class InSceneLoading : public Component {
  public:
    static constexpr float Duration = 0.2f; ///< the duration of each fade in seconds
    using Scope = Zarodor::Input::InputBlockController::Handle;

    /// Completes when the indicator has faded in. Replaces an existing indicator. It always stays below popups.
    static Task<> ShowAsync(int sortOrder);
    /// Fades out, also from an incomplete fade-in. Does nothing without an indicator.
    static Task<> HideAsync();
    /// Shows the indicator until the result is disposed or leaves its scope.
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
