#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class MusicDetailWindowView;
class MusicSelectModule;

/// The base of screens on which a song is chosen for a certain live: the list at the left, the song's details at the
/// right. A derived screen initializes the list and listens to the details' button.
class MusicSelectSceneBase : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MusicDetailWindowView> _detailWindow;
};

} // namespace Zav
