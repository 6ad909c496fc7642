#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Base of the grade screens that prepare their background before they fade in.
class GradeSceneBase : public StandardSceneBase {
  public:
    Task<> OpenAsync() override;

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }
};

/// The background of the grade screens.
class GradeBackgroundModule : public FadeModuleBase {
  public:
    NESTED_ENUM(Mode, Basic, Live)

    void Show(Mode mode);

    FIELDS(_objects, _image)

  private:
    std::vector<Ptr<GameObject>> _objects; ///< by mode
    Ptr<RawImage> _image;
};

} // namespace Zav
