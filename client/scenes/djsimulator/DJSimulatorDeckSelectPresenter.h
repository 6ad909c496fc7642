#pragma once
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/Label.h"

namespace Shared {
struct DJSimulatorSetlistMaster;
}

namespace Zav {

class DeckSelector;
class DJSimulatorSetlistView;
class PreLiveModule;

/// The screen before a DJ set, where the player chooses deck and voltage.
class DJSimulatorDeckSelectPresenter : public StandardSceneBase {
  public:
    using Setlist = std::shared_ptr<const Shared::DJSimulatorSetlistMaster>;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    using StandardSceneBase::InitializeAsync;
    /// Without a set list the player chooses the songs during the set.
    Task<> InitializeAsync(Setlist setlist);

    MORE_FIELDS(StandardSceneBase, _deckView, _deckName, _setlistView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

  private:
    Task<> InitializeDecksAsync();
    void Listen(Setlist setlist);
    void ChangeDeck(int deckId);
    void UpdateStartButton();
    Task<> RecoverVoltageAsync();

    Task<> StartAsync(Setlist setlist);
    /// Reports the songs of a set that has never ended, then begins a new one.
    Task<> BeginSetAsync(Setlist setlist);

    Ptr<PreLiveModule> _preLiveModule;
    Ptr<DeckSelector> _deckView;
    Ptr<Label> _deckName;
    Ptr<DJSimulatorSetlistView> _setlistView;
    LiveDeckSelectSaveData _saveData;
    bool _isStarting = false;
};

} // namespace Zav
