#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Shows the title of a song in a medley when the song begins or ends.
class MedleySongNameAnimation : public Component {
  public:
    /// Restarts a running animation. The object is hidden afterwards.
    Task<> PlayAsync(MusicMaster::Row master);

    // The steps of `PlayAsync`:
    void Initialize();
    void SetInfo(const MusicMaster& master);
    Task<> PlayAnimation();

    FIELDS(_musicName, _jacketImage, own(_songNameAnimation))

  private:
    Ptr<Label> _musicName;
    Ptr<RawImage> _jacketImage;
    Ptr<Animation> _songNameAnimation;
    int _playCount = 0;
};

} // namespace Zav
