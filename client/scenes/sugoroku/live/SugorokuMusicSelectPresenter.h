#pragma once
#include "client/scenes/musicselect/MusicSelectSceneBase.h"
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"

namespace Zav {

class ChartModel;

/// The song that a block of the board offers. The player chooses its difficulty.
class SugorokuMusicSelectPresenter : public MusicSelectSceneBase {
  public:
    using Map = std::shared_ptr<const SugorokuMapLayoutModel>;

    static Task<> LoadAsync(SugorokuLive live, Map map);

    using MusicSelectSceneBase::InitializeAsync;
    /// Only a live against an opponent can still be left.
    Task<> InitializeAsync(SugorokuLive live, Map map, std::shared_ptr<int> chosenChartId);

  private:
    void Decide(const std::shared_ptr<ChartModel>& chart, const SugorokuLive& live, const SugorokuMapLayoutModel& map);
};

} // namespace Zav
