#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// A character's rank, and its parameter limit.
class CharacterRankView : public Component {
  public:
    /// Completes when the image is loaded.
    Task<> RenderAsync(CharacterMaster::Row character);

    FIELDS(_rank, _limit, _image)

  private:
    Ptr<Label> _rank, _limit;
    Ptr<RawImage> _image;
};

} // namespace Zav
