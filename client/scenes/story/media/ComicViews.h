#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/VadozaderMasters.h"

namespace Zav {

struct ComicCellModel {
    ComicMaster::Row comicMaster;
};

/// Opens its comic when it is tapped.
class ComicThumbnailCell : public SelectableListItemViewBase<ComicCellModel> {
  public:
    void UpdateData(const ComicCellModel& data) override;
    static Task<std::shared_ptr<Texture>> GetThumbnailAsync(int id);

    MORE_FIELDS(SelectableListItemViewBase<ComicCellModel>, _thumbnailImage, _episodeName)

  private:
    Ptr<Image> _thumbnailImage;
    Ptr<Label> _episodeName;
    Zarodor::AutoCancellationTokenSource _loadImageCanceller{*this};
};

class ComicListView : public SelectableVerticalGridListManager<ComicThumbnailCell, ComicCellModel> {};

/// A comic page at the size of its image.
class ComicViewPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. Throws when the page cannot be loaded.
    Task<> ShowAsync(ComicCellModel data);
    static Task<std::shared_ptr<Texture>> GetComicContentAsync(int id);

    MORE_FIELDS(ZavPopupContentBase, _comicImage)

  private:
    Ptr<RawImage> _comicImage;
};

} // namespace Zav
