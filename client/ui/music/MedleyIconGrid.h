#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// The jackets of a set list, some of whose places may be empty.
class MedleyIconGrid : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/music/MedleyIconGrid";

    /// A place without a song is null. `isShowNoOwnedInfo` marks the songs that the player does not have; with
    /// `useOverwrite` songs wear the jackets that they have for some time.
    void SetData(const std::vector<MusicMaster::Row>& musics, bool isShowNoOwnedInfo, bool useOverwrite);

    FIELDS(_isDisplayAllCharts, many(4, _cellImage), many(4, _noOwndedImage), many(4, _noSetMusicImage))

  private:
    bool _isDisplayAllCharts = false; ///< places beyond the songs stay as they are
    // By place.
    std::vector<Ptr<RawImage>> _cellImage;
    std::vector<Ptr<GameObject>> _noOwndedImage, _noSetMusicImage;
};

} // namespace Zav
