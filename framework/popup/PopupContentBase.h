#pragma once
#include "engine/scene/Template.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"

namespace Zarodor::Popup {

class ButtonElement;

/// Base of the elements that a popup's content is built from. Each class has its template in "Popup/Element/".
class BaseElement : public Component {};

/// Base of a popup's content. Each class has its template in "Popup/Content/".
class PopupContentBase : public Component {
  public:
    void Initialize(Popup& popup) { _popup = popup; }

    /// Opens the popup; done when it is open.
    virtual Task<> ShowAsync();
    /// Closes and destroys it. A second call does nothing.
    Task<> HideAsync();

    void SetOutSideInteractable(bool interactable) { _popup->SetOutSideButtonInteractable(interactable); }
    Task<> OnClickOutSideAsync(CancellationToken token = {}) { return _popup->OnClickOutSideAsync(std::move(token)); }

    /// Creates an element, below the content unless another parent is given.
    template <class T> Task<Ptr<T>> CreateComponentAsync(Ptr<Transform> parent = nullptr) {
        auto element = co_await LoadComponentAsync<T>();
        co_return element->template Instantiate<T>(parent ? parent.Get() : &transform());
    }
    template <class T> Task<Ptr<T>> CreateComponentToBottomAreaAsync() {
        return CreateComponentAsync<T>(_popup->BottomButtonContainer());
    }
    Task<Ptr<ButtonElement>> AddBottomButtonAsync();

    /// Runs once the popup is gone.
    std::function<void()> OnHide;

  protected:
    Ptr<Popup> _popup;

  private:
    template <class T> Task<std::shared_ptr<const Template>> LoadComponentAsync() {
        auto block = Input::InputBlockController::BlockForPopup();
        auto element = co_await Template::LoadAsync<T>("Popup/Element/" + std::string(ShortTypeName<T>()));
        if (!element)
            throw Error("there is no popup element " + std::string(TypeName<T>()));
        co_return element;
    }

    bool _isHiding = false;
};

struct PopupCreator {
    /// Creates a frame with a content of this class, not yet shown. Returns null when a template is missing.
    template <class T> static Task<Ptr<T>> CreateAsync() {
        auto content = co_await CreateAsync(std::string(ShortTypeName<T>()), std::cref(ClassOf<T>()));
        co_return content ? Ptr<T>(&static_cast<T&>(*content)) : nullptr;
    }
    /// The same for a class that is known only at run time; `name` is its short name.
    static Task<Ptr<PopupContentBase>> CreateAsync(std::string name, std::reference_wrapper<const ComponentClass> type);
};

} // namespace Zarodor::Popup
