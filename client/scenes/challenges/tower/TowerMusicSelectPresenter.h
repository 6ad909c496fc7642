#pragma once
#include "client/data/live/TowerStageListData.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class MusicDetailWindowView;
class MusicSelectModule;

/// The songs of a floor.
class TowerMusicSelectPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(TowerStageListData data);

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MusicDetailWindowView> _detailWindow;
};

} // namespace Zav
