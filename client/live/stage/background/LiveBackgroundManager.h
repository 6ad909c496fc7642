#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

struct LiveStartInfo;

/// The still picture behind the lanes, for players who want one in place of the club: a card's, or the song's.
class LiveBackgroundManager : public Component {
  public:
    /// Shows the picture that the options select. Throws when it does not exist.
    Task<> InitializeAsync(std::shared_ptr<const LiveStartInfo> startInfo);
    Task<> LoadMusicJacketAsync(MusicMaster::Row musicMaster);

    /// From 0 for dark to 1.
    void SetBrightness(float value) { _brightnessCover->SetAlpha(1 - value); }
    void SetActive(bool activate) { gameObject().SetActive(activate); }

    FIELDS(_parent, _backgroundImage, _fitter, _brightnessCover)

  private:
    Task<> ShowAsync(Task<std::shared_ptr<Texture>> picture);

    Ptr<GameObject> _parent;
    Ptr<RawImage> _backgroundImage;
    Ptr<AspectRatioFitter> _fitter;
    Ptr<Image> _brightnessCover;
    int _loadCount = 0;
};

} // namespace Zav
