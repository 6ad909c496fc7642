#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class MedleyMusicSelectWindowView;
class MusicSelectModule;

/// Chooses the songs of a medley.
class MedleyMusicSelectPresenter : public StandardSceneBase {
  public:
    static constexpr int SongCount = 4;

    using Musics = std::vector<MusicMaster::Row>; ///< by place, null where it is empty

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// The places are shared, so that the player finds them as they were when coming back.
    Task<> InitializeAsync(std::shared_ptr<Musics> musics);
    /// Opens it with empty places.
    static Task<> LoadEmptyAsync();

    FIELDS(_musicSelectWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    Task<> DecideAsync(std::vector<int> musicIds);

    Ptr<MusicSelectModule> _musicSelectModule;
    Ptr<MedleyMusicSelectWindowView> _musicSelectWindow;
    bool _isDeciding = false;
};

} // namespace Zav
