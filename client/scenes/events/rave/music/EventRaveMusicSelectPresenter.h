#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class RaveMusicSelectModule;
class RaveMusicSelectWindow;

/// The songs that the player has recorded for a rave. From the lounge, one of them is chosen for a party.
class EventRaveMusicSelectPresenter : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    /// `deckIndex` is the party whose song is chosen. Without it the player only looks at the list.
    static Task<> LoadAsync(int eventId, int clubId, std::optional<int> deckIndex);

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int eventId, int clubId, std::optional<int> deckIndex);

    MORE_FIELDS(StandardSceneBase, _detailWindow)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return _backgroundTexture; }

  private:
    Task<> DecideAsync(int musicId);

    Ptr<RaveMusicSelectModule> _musicSelectModule;
    Ptr<RaveMusicSelectWindow> _detailWindow;
    std::string _backgroundTexture;
    int _eventId = 0, _clubId = 0;
    std::optional<int> _deckIndex;
    bool _isBusy = false;
};

} // namespace Zav
