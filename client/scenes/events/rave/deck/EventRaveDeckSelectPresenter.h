#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/animation/Animation.h"
#include "shared/events/EventRave.h"
#include "shared/masters/EventRaveMasters.h"

namespace Zav {

class EventRaveOpponentSelect;
class RaveLoungeSD;
class RavePlayerDeckView;
class RaveTrendPanel;

/// The lounge of the selected club: the player's decks for it and, behind a button, the opponents.
class EventRaveDeckSelectPresenter : public EventSceneBase {
  public:
    static Task<> LoadAsync(EventMaster::Row master);
    /// Goes back to the lounge, which may belong to another club by now. Loads it if the player did not come from it.
    static Task<> BackToAsync(EventMaster::Row master);

    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    MODULES(EventSceneBase, _titleHeaderModule)
    MORE_FIELDS(EventSceneBase, many(4, _deckViews), many(4, _sdCharacters), _autoSetDeckButton, _trendPanel,
                _opponentButton, _opponentButtonAnimation, _opponentButtonDeckErrorBalloon, _changeAnimator,
                _opponentSelectView)

  protected:
    std::string BackgroundTexturePath() const override;

  private:
    Task<> LeaveAfterShiftAsync(EventRaveShiftMaster::Row shift);
    Task<> ShowClubAsync(EventRaveShiftMaster::Row shift);
    Task<> CompleteTutorialAsync();
    void BindButtons();
    /// Runs one flow at a time; a tap during another one is ignored.
    Task<> RunAsync(std::function<Task<>()> flow);

    // The decks.
    void ShowDecks();
    void UpdateSDCharacters();
    void UpdateOpponentButton();
    /// Sends a change of the deck, and shows it.
    Task<> ChangeDeckAsync(std::function<void(EventRaveDeckMusicSet&)> change);
    Task<> RecommendAsync();
    Task<> ChooseSongAsync(int deckIndex);
    Task<> ShowRecordingMovePopupAsync();

    // The opponents.
    Task<> ShowOpponentsAsync();
    void GoBack();
    Task<> SwitchPanelAsync(bool isOpponentSelect);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    std::vector<Ptr<RavePlayerDeckView>> _deckViews;
    std::vector<Ptr<RaveLoungeSD>> _sdCharacters;
    Ptr<Button> _autoSetDeckButton;
    Ptr<RaveTrendPanel> _trendPanel;
    Ptr<Button> _opponentButton;
    Ptr<Animation> _opponentButtonAnimation;
    Ptr<GameObject> _opponentButtonDeckErrorBalloon;
    Ptr<Animation> _changeAnimator; ///< moves from the decks to the opponents, and backwards
    Ptr<EventRaveOpponentSelect> _opponentSelectView;

    EventRaveData _eventRaveData;
    EventRaveClubMaster::Row _club;
    int _shiftId = 0;
    bool _isFinishedRecording = false; ///< the player has recorded a song
    bool _isOpponentSelect = false, _isBusy = false;
};

} // namespace Zav
