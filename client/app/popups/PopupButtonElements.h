#pragma once
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/tutorial/TutorialButton.h"
#include "framework/popup/PopupElements.h"

// The button types at the bottom of popups, besides the plain one.

namespace Zav {

/// The highlighted button, which continues.
class PrimaryButtonElement : public Zarodor::Popup::ButtonElement {};

/// A button that deletes or discards something for good.
class DangerButtonElement : public Zarodor::Popup::ButtonElement {};

/// A button that shares a result outside the game.
class ShareButtonElement : public Zarodor::Popup::ButtonElement {};

class TutorialButtonElement : public Zarodor::Popup::ButtonElement {
  public:
    Zav::TutorialButton& TutorialButton() const { return *_tutorialButton; }
    MORE_FIELDS(Zarodor::Popup::ButtonElement, own(_tutorialButton))

  private:
    Ptr<Zav::TutorialButton> _tutorialButton;
};
class PrimaryTutorialButtonElement : public TutorialButtonElement {};

/// A button with a remark above it.
class AnnotatedButtonElement : public Zarodor::Popup::ButtonElement {
  public:
    void SetAnnotationText(std::string value) { _annotationText->SetText(std::move(value)); }
    void SetActiveAnnotation(bool isActive) { _annotationText->gameObject().SetActive(isActive); }
    MORE_FIELDS(Zarodor::Popup::ButtonElement, _annotationText)

  private:
    Ptr<Label> _annotationText;
};

/// A button with a price.
class BuyButtonElement : public Zarodor::Popup::ButtonElement {
  public:
    Image& StockImage() const { return *_stockImage; }
    void SetStockCount(int value) { SetInt(*_stockCountText, value); }
    MORE_FIELDS(Zarodor::Popup::ButtonElement, _stockImage, _stockCountText)

  private:
    Ptr<Image> _stockImage;
    Ptr<Label> _stockCountText;
};

} // namespace Zav
