#pragma once
#include "engine/ui/controls/Button.h"
#include "framework/popup/PopupAnimationBase.h"

namespace Zarodor::Popup {

class PopupContentBase;

/// The frame that every popup has around its content.
class Popup : public Component {
  public:
    RectTransform& HeaderArea() const { return *_headerArea; }
    PopupAnimationBase& PopupAnimation() const { return *_popupAnimation; }
    Transform& BottomButtonContainer() const { return *_bottomButtonContainer; }
    void SetOutSideButtonInteractable(bool value) { _outSideButton->SetInteractable(value); }
    /// Waits for the next click outside the popup.
    Task<> OnClickOutSideAsync(CancellationToken token = {});

    void SetContent(PopupContentBase& content);

    FIELDS(_headerArea, _contentContainer, _popupAnimation, _outSideButton, _bottomButtonContainer)

  private:
    Ptr<RectTransform> _headerArea, _contentContainer;
    Ptr<PopupAnimationBase> _popupAnimation;
    Ptr<Button> _outSideButton;
    Ptr<Transform> _bottomButtonContainer;
};

/// Publishes the frame of every popup that is shown or hidden.
class PopupObserver {
  public:
    static PopupObserver& Instance();

    const Stream<Ptr<Component>>& OnShowPopup() const { return _onShowPopup; }
    const Stream<Ptr<Component>>& OnHidePopup() const { return _onHidePopup; }
    /// The subjects that popups publish to.
    const Subject<Ptr<Component>>& ShowPopupObserver() const { return _onShowPopup; }
    const Subject<Ptr<Component>>& HidePopupObserver() const { return _onHidePopup; }

  private:
    PopupObserver() = default;
    Subject<Ptr<Component>> _onShowPopup, _onHidePopup;
};

} // namespace Zarodor::Popup
