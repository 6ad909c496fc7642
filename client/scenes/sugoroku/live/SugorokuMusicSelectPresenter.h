#pragma once
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class MusicDetailWindowView;
class MusicSelectModule;
class ChartModel;

/// The song that a block of the board offers. The player chooses its difficulty.
class SugorokuMusicSelectPresenter : public StandardSceneBase {
  public:
    using Map = std::shared_ptr<const SugorokuMapLayoutModel>;

    static Task<> LoadAsync(SugorokuLive live, Map map);

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// Only a live against an opponent can still be left.
    Task<> InitializeAsync(SugorokuLive live, Map map);

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    void Decide(const std::shared_ptr<ChartModel>& chart, const SugorokuLive& live, const SugorokuMapLayoutModel& map);

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MusicDetailWindowView> _detailWindow;
};

} // namespace Zav
