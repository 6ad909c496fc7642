#pragma once
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/ui/decks/DeckSelector.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The screen between song selection and a single-player live, where the player chooses deck and voltage. It completes
/// the `LiveStartInfo` and passes it to the live's screen, which calls the server.
class LiveDeckSelectPresenter : public StandardSceneBase {
  public:
    MODULES(StandardSceneBase, ForceUnload(_preLiveModule))

    using StandardSceneBase::InitializeAsync;
    /// If the live's special boss has ended, the player is told and returned to home, and the task is cancelled.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> FinishOpenAsync() override;

    const std::shared_ptr<LiveStartInfo>& StartInfo() const { return _startInfo; }

    MORE_FIELDS(StandardSceneBase, _chartInfoView, _deckView, _deckName, _startTrainingButton, _vadozaderTicketView)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Live; }

  private:
    using Flow = Task<> (LiveDeckSelectPresenter::*)();

    Task<> InitializeDecksAsync();
    void Listen();
    std::string Title() const;
    /// Whether the first chart is a lesson.
    bool IsLesson() const;
    bool IsAssistForcedOff() const;

    void ChangeDeck(int deckId);
    void UpdateButtons();
    Task<> RecoverVoltageAsync();

    /// Runs one flow at a time, with the buttons disabled meanwhile.
    Task<> RunAsync(Flow flow);
    Task<> StartLiveAsync();
    Task<> StartTrainingAsync();
    // The steps of a start. Each returns whether to continue.
    Task<bool> CheckTermAsync();
    Task<bool> CheckVanticAsync();
    Task<bool> ConfirmAsync();
    Task<bool> CheckVoltageAsync();
    Task<> RecommendJudgementAsync();
    void CompleteRequest();
    /// Stores deck and assists in the `LiveStartInfo`, and opens the live.
    template <class Live> Task<> OpenLiveAsync();
    /// Shows why the song cannot be played, and leaves the screen.
    Task<> GoBackAsync(DefinedGameTextType reason);

    Ptr<PreLiveModule> _preLiveModule;
    Ptr<ChartInfoView> _chartInfoView;
    Ptr<DeckSelector> _deckView;
    Ptr<Label> _deckName;
    Ptr<Button> _startTrainingButton;
    Ptr<VadozaderTicketView> _vadozaderTicketView;

    std::shared_ptr<LiveStartInfo> _startInfo;
    LiveDeckSelectSaveData _saveData;
    std::optional<LiveStartStockInfo> _stockUseInfo; ///< the price of the live in an event that requires items
    bool _isStarting = false;
};

} // namespace Zav
