#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class PreLiveModule;
struct LiveStartInfo;

/// The base of screens that show the deck for a live, and start the live with the panel `PreLiveModule`.
///
/// A derived screen sets `_startInfo`, initializes the panel and then calls `ListenToPanel`. `StartAsync` has its steps
/// from the tap on the start button to the load of the live, for most screens in terms of the functions below it.
class DeckSelectSceneBase : public StandardSceneBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;

    /// Also plays the preview of the first song.
    Task<> FinishOpenAsync() override;

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

    /// Connects the panel's buttons for starting and for restoring voltage.
    void ListenToPanel();

    /// Whether the live can start with what the player has chosen. After each change call `UpdateButtons`.
    virtual bool CanStart() const = 0;
    /// Enables the buttons that start a live, or change what it starts with, while no start is running.
    virtual void UpdateButtons();
    bool IsStarting() const { return _isStarting; }
    void PlayPreview();

    virtual Task<> StartAsync() = 0;
    /// Runs one start at a time, with the buttons disabled meanwhile.
    Task<> RunStartAsync(std::function<Task<>()> start);

    /// Returns whether all songs are still available. If not, the player is told and taken to the previous screen.
    Task<bool> CheckTermAsync();
    /// Shows why the live cannot be played, and leaves the screen.
    Task<> GoBackAsync(DefinedGameTextType reason);
    /// Takes over the assists that the player has chosen, and opens the live with the screen `Live`.
    template <class Live> Task<> OpenLiveAsync();
    /// The same with a custom `load` that opens the screen.
    Task<> OpenLiveAsync(std::function<Task<>()> load);

    Ptr<PreLiveModule> _preLiveModule;
    std::shared_ptr<LiveStartInfo> _startInfo; ///< null before a DJ set, which chooses its songs itself

  private:
    Task<> RecoverVoltageAsync();

    bool _isStarting = false;
};

template <class Live> Task<> DeckSelectSceneBase::OpenLiveAsync() {
    return OpenLiveAsync([live = _startInfo] { return OpenScreenAsync<Live>(live); });
}

} // namespace Zav
