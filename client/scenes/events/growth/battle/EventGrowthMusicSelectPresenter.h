#pragma once
#include "client/data/live/ModeInfos.h"
#include "client/scenes/musicselect/MusicSelectSceneBase.h"

namespace Zav {

/// The choice of a song for a battle.
class EventGrowthMusicSelectPresenter : public MusicSelectSceneBase {
  public:
    using Members = LiveStartGrowthInfo::Members;

    /// `members` are those of the run.
    static Task<> LoadAsync(EventMaster::Row event, int battleEnemyId, std::vector<GrowthMember> members);

    using MusicSelectSceneBase::InitializeAsync;
    /// The members keep the order that the player gives them before a song, also when another one is chosen.
    Task<> InitializeAsync(EventMaster::Row eventMaster, int battleEnemyId, Members members);
};

} // namespace Zav
