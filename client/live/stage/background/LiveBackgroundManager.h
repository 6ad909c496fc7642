#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

struct LiveStartInfo;

/// The still image behind the lanes, which replaces the club if the player chooses so: a card's illustration or the
/// song's jacket.
class LiveBackgroundManager : public Component {
  public:
    /// Shows the image selected in the options. Throws when it does not exist.
    Task<> InitializeAsync(std::shared_ptr<const LiveStartInfo> startInfo);
    Task<> LoadMusicJacketAsync(MusicMaster::Row musicMaster);

    /// Fits the image to the screen by its texture's shape, if there is a texture.
    void FitAspectRatio();
    /// From 0 (dark) to 1.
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
