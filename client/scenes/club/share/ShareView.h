#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

/// The picture that players share of a set list or, with the set list, of their club. It has a camera of its own, so
/// that it can be made on any screen.
class ShareView : public Component {
  public:
    static constexpr float FixedHeight = 756; ///< of the club's view, in units of its layout

    /// Completes when the view can be drawn. The caller destroys it.
    static Task<Ptr<ShareView>> RenderAsync(DJBoothMedley dJBoothMedley, bool isClubShare);

    /// Gives the club's view the shape of the screen.
    void SetSize();
    std::shared_ptr<RenderTexture> Picture() const { return _camera->Target(); }

    Ptr<GameObject> CopyrightObject; ///< shown only while the picture is saved

    FIELDS(_camera, _title, many(4, _jackets), many(4, _musicNames), optional(_clubLayoutTitle), CopyrightObject)

  private:
    Task<> ShowSongAsync(size_t index, std::shared_ptr<const MusicMaster> music);

    Ptr<Camera> _camera;
    Ptr<Label> _title, _clubLayoutTitle;
    std::vector<Ptr<RawImage>> _jackets;
    std::vector<Ptr<Label>> _musicNames;
};

} // namespace Zav
