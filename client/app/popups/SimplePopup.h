#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// A picture as wide as the popup.
class PictureElement : public Zarodor::Popup::BaseElement {
  public:
    /// Shown when it has arrived.
    Task<> ShowAsync(std::string path);

    void LateUpdate() override;

    FIELDS(own(_image))

  private:
    Ptr<RawImage> _image;
    float _fittedWidth = 0;
};

/// A popup of texts and pictures, one below the other. It scrolls when they are higher than the screen.
class SimplePopup : public ZavPopupContentBase {
  public:
    Task<> AddTextAsync(GameText text);
    /// Adds a downloaded image, without waiting for it to load.
    Task<> AddScrollImageAsync(std::string path);
    /// Appends an element of any type.
    template <class T> Task<Ptr<T>> AddComponentAsync() { return CreateComponentAsync<T>(); }
};

} // namespace Zav
