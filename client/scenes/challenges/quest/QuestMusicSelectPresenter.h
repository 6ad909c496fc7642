#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Shared {
struct QuestBlockMaster;
}

namespace Zav {

class ChartModel;
class MusicDetailWindowView;
class MusicSelectModule;
class QuestMapModel;

/// The song or the difficulty for a block of a tour, as far as the player may choose them.
class QuestMusicSelectPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<QuestMapModel> model, bool afterRecovery);

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Task<> InitializeListAsync(const QuestMapModel& model);
    void Decide(std::shared_ptr<ChartModel> chart, bool afterRecovery);

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MusicDetailWindowView> _detailWindow;

    RowOf<Shared::QuestBlockMaster> _block;
};

} // namespace Zav
