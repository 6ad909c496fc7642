#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// An image as wide as the popup.
class PictureElement : public Zarodor::Popup::BaseElement {
  public:
    /// Loads the image, then shows it.
    Task<> ShowAsync(std::string path);

    void LateUpdate() override;

    FIELDS(own(_image))

  private:
    Ptr<RawImage> _image;
    float _fittedWidth = 0;
};

/// A popup with texts and images in one column. It scrolls when they do not fit on the screen.
class SimplePopup : public ZavPopupContentBase {
  public:
    Task<> AddTextAsync(GameText text);
    /// Adds a downloaded image, without waiting for it to load.
    Task<> AddScrollImageAsync(std::string path);
    /// Appends an element of any type.
    template <class T> Task<Ptr<T>> AddComponentAsync() { return CreateComponentAsync<T>(); }
};

} // namespace Zav
