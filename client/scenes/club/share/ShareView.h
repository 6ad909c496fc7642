#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

/// The image that players share: a set list, or their club with its set list. It has its own camera, so that it can be
/// rendered on any screen.
class ShareView : public Component {
  public:
    static constexpr float FixedHeight = 756; ///< the height of the club's part, in layout units

    /// Completes when the view is ready to be drawn. The caller must destroy it.
    static Task<Ptr<ShareView>> RenderAsync(DJBoothMedley dJBoothMedley, bool isClubShare);

    /// Adjusts the club's part to the aspect ratio of the screen.
    void SetSize();
    std::shared_ptr<RenderTexture> Picture() const { return _camera->Target(); }

    Ptr<GameObject> CopyrightObject; ///< shown only while the image is saved

    FIELDS(_camera, _title, many(4, _jackets), many(4, _musicNames), optional(_clubLayoutTitle), CopyrightObject)

  private:
    Task<> ShowSongAsync(size_t index, std::shared_ptr<const MusicMaster> music);

    Ptr<Camera> _camera;
    Ptr<Label> _title, _clubLayoutTitle;
    std::vector<Ptr<RawImage>> _jackets;
    std::vector<Ptr<Label>> _musicNames;
};

} // namespace Zav
