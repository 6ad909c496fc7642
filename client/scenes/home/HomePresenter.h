#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The home screen.
class HomePresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Home); }
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }
};

} // namespace Zav
