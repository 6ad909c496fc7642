#pragma once
#include "client/scenes/musicselect/MusicSelectSceneBase.h"

namespace Shared {
struct QuestBlockMaster;
}

namespace Zav {

class ChartModel;
class QuestMapModel;

/// The song or the difficulty for a block of a tour, as far as the player may choose them.
class QuestMusicSelectPresenter : public MusicSelectSceneBase {
  public:
    using MusicSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<QuestMapModel> model, bool afterRecovery,
                           std::shared_ptr<int> chosenChartId);

  private:
    Task<> InitializeListAsync(const QuestMapModel& model, std::shared_ptr<int> chosenChartId);
    void Decide(std::shared_ptr<ChartModel> chart, bool afterRecovery);

    RowOf<Shared::QuestBlockMaster> _block;
};

} // namespace Zav
