#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {

/// Replaces images in the mission view by those of a mission group.
class MissionTopViewUIOverwriter : public Component {
  public:
    static constexpr const char* OverwriteResourcePath = "ondemand/mission_UI_resources/{0}.png";

    using Rows = std::vector<MissionUIImageOverwriteMaster::Row>;

    /// The image rows of a group, in the order in which they are applied.
    static Rows GetRows(int groupId);

    /// Stopped by a newer call or a reset.
    Task<> OverwriteImagesAsync(Rows masters);
    void ResetOverwriteImages();

    FIELDS(_originalImages, _overwriteImages, _tabRightImages, optional(_tabCenterImage))

  private:
    Ptr<Image> Slot(MissionUIImageOverwriteType type) const;
    Ptr<Image> TabRightImage(size_t index) const;
    void Restore(const Ptr<Image>& image, MissionUIImageOverwriteType type) const;

    // By `MissionUIImageOverwriteType`; both may have gaps.
    std::vector<std::shared_ptr<Sprite>> _originalImages;
    std::vector<Ptr<Image>> _overwriteImages;
    std::vector<Ptr<Image>> _tabRightImages; ///< the last tab, inactive and active
    Ptr<Image> _tabCenterImage;
    std::map<const Image*, Color> _originalColors; ///< for images that were replaced before
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
