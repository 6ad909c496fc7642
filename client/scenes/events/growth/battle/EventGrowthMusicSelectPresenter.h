#pragma once
#include "client/data/live/ModeInfos.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class MusicDetailWindowView;
class MusicSelectModule;

/// The choice of a song for a battle.
class EventGrowthMusicSelectPresenter : public StandardSceneBase {
  public:
    using Members = LiveStartGrowthInfo::Members;

    /// `members` are those of the run.
    static Task<> LoadAsync(EventMaster::Row event, int battleEnemyId, std::vector<GrowthMember> members);

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// The members keep the order that the player gives them before a song, also when another one is chosen.
    Task<> InitializeAsync(EventMaster::Row eventMaster, int battleEnemyId, Members members);

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MusicDetailWindowView> _detailWindow;
};

} // namespace Zav
