#pragma once
#include "client/ui/controls/Carousel.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A carousel page that shows the downloaded picture at a path.
class PictureCarouselCell : public CarouselCell<std::string> {
  public:
    void UpdateContent(const std::string& imagePath) override;

    MORE_FIELDS(CarouselCell<std::string>, _image)

  private:
    Ptr<RawImage> _image;
    std::string _shownPath; ///< a cell is filled again at every selection change, and must not blink
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
