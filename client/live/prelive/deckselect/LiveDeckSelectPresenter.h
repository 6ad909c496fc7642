#pragma once
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/live/prelive/deckselect/DeckSelectSceneBase.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/ui/decks/DeckSelector.h"

namespace Zav {

/// The screen between song selection and a single-player live, where the player chooses deck and voltage. It completes
/// the `LiveStartInfo` and passes it to the live's screen, which calls the server.
class LiveDeckSelectPresenter : public DeckSelectSceneBase {
  public:
    using DeckSelectSceneBase::InitializeAsync;
    /// If the live's special boss has ended, the player is told and returned to home, and the task is cancelled.
    Task<> InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo);
    Task<> FinishOpenAsync() override;

    const std::shared_ptr<LiveStartInfo>& StartInfo() const { return _startInfo; }

    MORE_FIELDS(DeckSelectSceneBase, _chartInfoView, _deckView, _deckName, _startTrainingButton, _vadozaderTicketView)

  protected:
    bool CanStart() const override;
    void UpdateButtons() override;
    Task<> StartAsync() override;

  private:
    Task<> InitializeDecksAsync();
    void Listen();
    std::string Title() const;
    bool IsAssistForcedOff() const;

    void ChangeDeck(int deckId);
    bool IsDeckFilled() const;

    Task<> StartTrainingAsync();
    // The steps of a start. Each returns whether to continue.
    Task<bool> CheckVanticAsync();
    Task<bool> ConfirmAsync();
    Task<bool> CheckVoltageAsync();
    Task<> RecommendJudgementAsync();
    void CompleteRequest();
    /// Stores the deck in the `LiveStartInfo`.
    void UseDeck();

    Ptr<ChartInfoView> _chartInfoView;
    Ptr<DeckSelector> _deckView;
    Ptr<Label> _deckName;
    Ptr<Button> _startTrainingButton;
    Ptr<VadozaderTicketView> _vadozaderTicketView;

    LiveDeckSelectSaveData _saveData;
    std::optional<LiveStartStockInfo> _stockUseInfo; ///< the price of the live in an event that requires items
};

} // namespace Zav
