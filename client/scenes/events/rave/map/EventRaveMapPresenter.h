#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/scenes/events/rave/map/RaveMap.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/events/EventResponse.h"

namespace Zav {

class EventCommonButtonsView;
class EventRaveInfoView;

/// The harbour with the clubs, one of which the player plays for. After the event it stands in for the event top.
class EventRaveMapPresenter : public EventSceneBase {
  public:
    MODULES(EventSceneBase, _titleHeaderModule)

    static Task<> LoadAsync(EventMaster::Row master);

    using EventSceneBase::InitializeAsync;
    /// Fetches the event's information each time, also when the player returns.
    Task<> InitializeAsync(EventMaster::Row master);
    Task<> FinishOpenAsync() override;

    MORE_FIELDS(EventSceneBase, _raveMap, _buttons, _infoWindow, _playGuideButton, _eventFinishedMessage)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::None; }
    std::string BackgroundTexturePath() const override { return {}; }

  private:
    bool IsOpen() const;
    Task<> RenderInfoWindowAsync();
    void BindButtons();
    void OpenRankings();
    Task<RaveMapClubs> GetClubsAsync();
    /// The player looks at a club, and perhaps enters it.
    Task<> VisitAsync(std::shared_ptr<RaveMapClubData> club);
    /// Shows the details of the open clubs. Null if the player enters none.
    Task<std::shared_ptr<RaveMapClubData>> ChooseAsync(std::shared_ptr<RaveMapClubData> club);
    /// Moves away from a club.
    void ShowWholeMap();
    Task<> EnterAsync(int clubId);
    Task<> ShowTipsAsync(SceneGroupTipsCategory groupTipsCategory);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<RaveMap> _raveMap;
    Ptr<EventCommonButtonsView> _buttons;
    Ptr<EventRaveInfoView> _infoWindow;
    Ptr<Button> _playGuideButton;
    Ptr<Label> _eventFinishedMessage; ///< its parent is shown with it

    EventInfo _eventInfo;
    RaveMapClubs _clubs;
    RaveTutorialPhase _tutorialPhase = RaveTutorialPhase::Completed;
    bool _isVisiting = false;
};

} // namespace Zav
