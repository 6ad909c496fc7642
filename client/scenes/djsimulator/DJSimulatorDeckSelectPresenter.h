#pragma once
#include "client/live/prelive/deckselect/DeckSelectSceneBase.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "engine/ui/Label.h"

namespace Shared {
struct DJSimulatorSetlistMaster;
}

namespace Zav {

class DeckSelector;
class DJSimulatorSetlistView;

/// The screen before a DJ set, where the player chooses deck and voltage.
class DJSimulatorDeckSelectPresenter : public DeckSelectSceneBase {
  public:
    using Setlist = std::shared_ptr<const Shared::DJSimulatorSetlistMaster>;

    using DeckSelectSceneBase::InitializeAsync;
    /// Without a set list the player chooses the songs during the set.
    Task<> InitializeAsync(Setlist setlist);

    MORE_FIELDS(DeckSelectSceneBase, _deckView, _deckName, _setlistView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

    bool CanStart() const override;
    Task<> StartAsync() override;

  private:
    Task<> InitializeDecksAsync();
    void Listen();
    void ChangeDeck(int deckId);
    /// Reports the songs of a set that has never ended, then begins a new one.
    Task<> BeginSetAsync(int voltage);

    Ptr<DeckSelector> _deckView;
    Ptr<Label> _deckName;
    Ptr<DJSimulatorSetlistView> _setlistView;
    Setlist _setlist;
    LiveDeckSelectSaveData _saveData;
};

} // namespace Zav
