#pragma once
#include "client/ui/controls/Carousel.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A carousel page with the downloaded image at a path.
class PictureCarouselCell : public CarouselCell<std::string> {
  public:
    void UpdateContent(const std::string& imagePath) override;

    MORE_FIELDS(CarouselCell<std::string>, _image)

  private:
    Ptr<RawImage> _image;
    /// Cells are updated at every selection change, so the image is only reloaded if the path differs.
    std::string _shownPath;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
