#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// The jackets of a set list, which may have empty positions.
class MedleyIconGrid : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/MedleyIconGrid";

    /// `musics` contains null for empty positions. `isShowNoOwnedInfo` marks songs that the player does not own; with
    /// `useOverwrite`, temporary jackets of songs are used.
    void SetData(const std::vector<MusicMaster::Row>& musics, bool isShowNoOwnedInfo, bool useOverwrite);

    FIELDS(_isDisplayAllCharts, many(4, _cellImage), many(4, _noOwndedImage), many(4, _noSetMusicImage))

  private:
    bool _isDisplayAllCharts = false; ///< if true, surplus cells are not hidden
    // By position:
    std::vector<Ptr<RawImage>> _cellImage;
    std::vector<Ptr<GameObject>> _noOwndedImage, _noSetMusicImage;
};

} // namespace Zav
