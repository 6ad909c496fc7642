#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/RaidBossMaster.h"

namespace Zav {

class MusicDetailWindowView;
class MusicSelectModule;

/// The songs for a live against a special raid boss with a deck of 16 cards.
class RaidAllStarMusicSelectPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(RaidBossMaster::Row raidBossMaster);

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MusicDetailWindowView> _detailWindow;
};

} // namespace Zav
