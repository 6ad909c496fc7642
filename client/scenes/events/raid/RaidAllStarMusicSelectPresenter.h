#pragma once
#include "client/scenes/musicselect/MusicSelectSceneBase.h"
#include "shared/masters/RaidBossMaster.h"

namespace Zav {

/// The songs for a live against a special raid boss with a deck of 16 cards.
class RaidAllStarMusicSelectPresenter : public MusicSelectSceneBase {
  public:
    using MusicSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(RaidBossMaster::Row raidBossMaster);
};

} // namespace Zav
