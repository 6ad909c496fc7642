#pragma once
#include "client/scenes/events/EventPanels.h"
#include "client/scenes/events/EventSceneBase.h"
#include "shared/masters/CardDisplayMaster.h"

namespace Zav {

class EventInfoView;
class EventNextEpisodeView;
class EventNextRewardView;

/// The top screen of an event: what it is, the player's points, and the panel of the event's kind (`EVENT_PANEL`).
class EventTopPresenter : public EventSceneBase {
  public:
    static Task<> LoadAsync(EventMaster::Row event);
    /// Lets the next screen lead back to the event's top.
    static void PushOnBackStack(EventMaster::Row event);
    /// Goes back to the event top if the player came from there; otherwise loads it.
    static Task<> BackToAsync(EventMaster::Row event);

    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    /// Whether the panel of the event's kind is shown.
    bool IsEventOpen() const;

    DECLARE_FIELDS

  protected:
    std::string BackgroundTexturePath() const override;

  private:
    EventPanelContext PanelContext();
    const EventPanel* Panel() const { return EventPanel::Find(EventType(_data->EventData.index())); }

    Task<> LoadUniqueEventModuleAsync();
    Task<> SetDataAsync();
    void BindButtons();
    void OpenRankings();
    void ShowAllPlayersScore();
    /// Says whether the event is being counted or over, unless its panel is shown.
    void ShowPhase();

    Task<> ShowTipsOnceAsync();

    Ptr<Transform> _backContainer, _frontContainer; ///< for the event's own pictures behind and before the views
    std::vector<Ptr<EventInfoView>> _infoViews;     ///< by `EventType`; several kinds share one
    Ptr<EventNextRewardView> _nextRewardView;
    Ptr<EventNextEpisodeView> _nextEpisodeView;
    Ptr<EventCommonButtonsView> _buttons;
    Ptr<Label> _eventFinishedMessage; ///< its parent is shown with it
    Ptr<GameObject> _eventAggregationInfo;
    Ptr<Label> _eventAggregationPoint, _eventAggregationDateInfo;

    std::shared_ptr<EventInfo> _data;
    Ptr<EventInfoView> _infoView;
    Ptr<EventModuleBase> _module;
    std::pair<std::shared_ptr<Card>, CardDisplayMaster::Row> _displayCard;
};

} // namespace Zav
