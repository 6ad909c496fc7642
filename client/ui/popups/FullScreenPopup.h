#pragma once
#include "client/app/popups/PopupRoot.h"
#include "client/data/GameText.h"
#include "client/ui/modules/NavigationUIConfigData.h"
#include "engine/core/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class FullScreenPopupContentBase;

/// The frame around a popup that covers the screen: title, close button and a content area. It is shown once and
/// destroys itself, with its content, when it is hidden.
class FullScreenPopup : public Component, public IBackKeyTarget {
  public:
    /// How far the title line ends before the right edge, to leave space for the close button.
    static constexpr float ShrinkWithCloseButton = 105;

    /// Starts the fade-in without waiting for it.
    virtual Task<> ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength = {});
    /// Fades out and destroys the popup. Further calls only wait for the first one.
    virtual Task<> HideAsync();

    void SetTitle(std::string title) { _title->SetText(std::move(title)); }
    void SetTitleActive(bool active);
    /// With `ignoreSafe` the content covers the whole screen, not only the content area.
    void SetContent(FullScreenPopupContentBase& content, bool ignoreSafe = false);
    /// Applies the decorations of a navigation card to the frame.
    void RenderNavigationUI(const Card* card);

    const Event<>& OnClose() const { return _closeButton->OnClick(); }
    /// Fires once, after the fade-out.
    const Stream<Unit>& OnHide() const { return _onHide; }

    void Awake() override;
    bool PressBackKey() override;

    FIELDS(own(_canvasGroup), _title, _closeButton, _line, _contentContainer, own(_canvasScaler),
           _navigationUIConfigData)

  private:
    Tween FadeTo(float alpha);

    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Label> _title; ///< its parent is the whole title group
    Ptr<Button> _closeButton;
    Ptr<RectTransform> _line;
    Ptr<Transform> _contentContainer;
    Ptr<Canvas> _canvasScaler;
    NavigationUIConfigData _navigationUIConfigData;
    Subject<> _onHide;
    Tween _fade;
    bool _isHiding = false;
};

} // namespace Zav
