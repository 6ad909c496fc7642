/*
 * Declares the song screen that is opened with one floor and a shared slot for the chosen chart's
 * id.
 */
#pragma once
#include "client/data/live/TowerStageListData.h"
#include "client/scenes/musicselect/MusicSelectSceneBase.h"

namespace Zav {

/// The songs of a floor.
class TowerMusicSelectPresenter : public MusicSelectSceneBase {
  public:
    using MusicSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(TowerStageListData data, std::shared_ptr<int> chosenChartId);
};

} // namespace Zav
