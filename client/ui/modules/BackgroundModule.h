#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// What lies behind the screens.
class BackgroundModule : public FadeModuleBase {
  public:
    NESTED_ENUM(Mode, Basic,
                Texture, ///< a downloaded picture
                Live, GradeSelect,
                Keep, ///< whatever is there
                None)

    /// With a path, its picture is shown whatever the mode, unless that is `Keep`.
    Task<> ShowAsync(Mode mode, std::string texturePath = {});

    FIELDS(many(4, _objects), _image)

  private:
    std::vector<Ptr<GameObject>> _objects; ///< one for each mode that shows something
    Ptr<RawImage> _image;
};

} // namespace Zav
