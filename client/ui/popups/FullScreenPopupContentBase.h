#pragma once
#include "client/app/popups/ShowPopup.h"
#include "client/ui/popups/FullScreenPopup.h"

namespace Zav {

/// Base of full-screen popups. The template is in a `popups` folder, named after the class, and fills the frame's
/// content area.
///
///     co_await ShowPopupAsync<HelpPopup>(...); // `ShowAsync` sets the title, fills the content and calls the base's
class FullScreenPopupContentBase : public Component {
  public:
    static constexpr std::string_view TemplatePath = "Parts/SheetColumn";

    /// Declare this as true in a class that covers the whole screen, including the frame and the notch.
    static constexpr bool IgnoresSafeArea = false;

    /// Called by the frame.
    void Initialize(FullScreenPopup& popup);

    virtual Task<> ShowAsync(bool withCloseButton = true, std::optional<float> lineShrinkLength = {}) {
        return _popup->ShowAsync(withCloseButton, lineShrinkLength);
    }
    /// The frame's close button hides the frame directly, so clean up in `OnHide`, which fires in any case.
    virtual Task<> HideAsync() { return _popup->HideAsync(); }

    void SetTitle(GameText title) { _popup->SetTitle(std::move(title)); }
    template <class... Args>
    requires(sizeof...(Args) > 0)
    void SetTitle(DefinedGameTextType type, const Args&... args) {
        SetTitle(Format(type, args...));
    }
    void SetTitleActive(bool active) { _popup->SetTitleActive(active); }

    /// Completes when the popup is closed, also if it was destroyed without being hidden.
    Task<> WaitHideAsync();
    const Stream<Unit>& OnHide() const { return _onHide; }

  protected:
    Ptr<FullScreenPopup> _popup;

  private:
    Subject<> _onHide;
};

struct FullScreenPopupCreator {
    /// Creates the content in a new frame, without showing it.
    template <class T> static Task<Ptr<T>> CreateAsync() {
        auto content =
            co_await CreateAsync(std::string(ShortTypeName<T>()), std::cref(ClassOf<T>()), T::IgnoresSafeArea);
        co_return Ptr<T>(&static_cast<T&>(*content));
    }

  private:
    static Task<Ptr<FullScreenPopupContentBase>>
    CreateAsync(std::string name, std::reference_wrapper<const ComponentClass> type, bool ignoreSafe);
};

template <std::derived_from<FullScreenPopupContentBase> T> struct CreatorOf<T> {
    using Type = FullScreenPopupCreator;
};

} // namespace Zav
