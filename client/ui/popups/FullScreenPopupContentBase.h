#pragma once
#include "client/ui/popups/FullScreenPopup.h"

namespace Zav {

/// Base of full-screen popups. The template is in a `popups` folder, named after the class, and fills the frame's
/// content area.
///
///     auto help = co_await FullScreenPopupCreator::CreateAsync<HelpPopup>();
///     co_await help->ShowAsync(...); // sets the title, fills the content and calls the base's ShowAsync
///     co_await help->WaitHideAsync();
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

    /// Creates a popup whose `ShowAsync` needs no arguments, and shows it.
    template <class T> static Task<> CreateAndShowAsync() {
        const auto content = co_await CreateAsync<T>();
        co_await content->ShowAsync();
    }

  private:
    static Task<Ptr<FullScreenPopupContentBase>>
    CreateAsync(std::string name, std::reference_wrapper<const ComponentClass> type, bool ignoreSafe);
};

} // namespace Zav
