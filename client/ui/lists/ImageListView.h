/*
 * Shows a row of images, where the list gives each cell a path and the cell fetches the texture
 * for it.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"

namespace Zav {

class ImageListCell : public Zarodor::List::ListItemViewBase<std::string> {
  public:
    void UpdateData(const std::string& path) override;

    FIELDS(own(_image))

  private:
    Ptr<RawImage> _image;
    // Supplies the token for the loads that UpdateData starts and does not await.
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// A scrolling row of downloaded images, given by their paths.
class ImageListView : public Zarodor::List::HorizontalGridListManager<ImageListCell, std::string> {
  public:
    static constexpr std::string_view TemplatePath = "ui/lists/ImageListView";
};

} // namespace Zav
