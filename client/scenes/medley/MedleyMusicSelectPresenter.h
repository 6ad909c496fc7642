#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class MedleyMusicSelectWindowView;
class MusicSelectModule;

/// The screen for choosing the songs of a medley.
class MedleyMusicSelectPresenter : public StandardSceneBase {
  public:
    using Musics = std::vector<MusicMaster::Row>; ///< by position; null for an empty one

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// `musics` is shared with the back stack, so that the songs are kept when the player returns.
    Task<> InitializeAsync(std::shared_ptr<Musics> musics);
    /// Opens the screen without songs.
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
