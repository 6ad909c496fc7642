#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/popup/PopupContentBase.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// A wide button in a popup, with the images of the items that it spends.
class ItemImageButton : public Zarodor::Popup::BaseElement {
  public:
    const Ptr<engine::Button>& Button() const { return _button; }

    void AddImage(const StockMaster& stock);
    void SetText(std::string text) { _text->SetText(std::move(text)); }
    /// The text shown while the button is disabled.
    void SetDisableText(std::string text) { _disableText->SetText(std::move(text)); }
    void SetInteractable(bool interactable);

    FIELDS(_imagesParent, copied(_imageBase), _text, own(_button), _disableText)

  private:
    Ptr<RectTransform> _imagesParent;
    Ptr<Image> _imageBase;
    Ptr<Label> _text, _disableText;
    Ptr<engine::Button> _button;
};

} // namespace Zav
