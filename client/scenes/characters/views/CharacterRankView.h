#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// A character's rank, and how far it lets the parameters rise.
class CharacterRankView : public Component {
  public:
    /// Completes when the picture is there.
    Task<> RenderAsync(CharacterMaster::Row character);

    FIELDS(_rank, _limit, _image)

  private:
    Ptr<Label> _rank, _limit;
    Ptr<RawImage> _image;
};

} // namespace Zav
