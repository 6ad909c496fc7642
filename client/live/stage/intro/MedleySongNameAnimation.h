#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Names a song of a medley when it comes or goes.
class MedleySongNameAnimation : public Component {
  public:
    /// Begins anew when it is still playing. It is hidden afterwards.
    Task<> PlayAsync(MusicMaster::Row master);

    FIELDS(_musicName, _jacketImage, own(_songNameAnimation))

  private:
    Ptr<Label> _musicName;
    Ptr<RawImage> _jacketImage;
    Ptr<Animation> _songNameAnimation;
    int _playCount = 0;
};

} // namespace Zav
