#pragma once
#include "client/scenes/events/EventPanels.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/events/EventPoker.h"

namespace Zav {

class LiveButton;
class PokerShowdown;

/// The poker event's part of the event top: the player's cards. A full hand is settled as soon as the screen is open.
/// While the points are counted, the hand is only shown.
class EventPokerModule : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventPokerData> data, EventPanelContext context);
    Task<> OpenTaskAsync() override;
    static bool IsOpen(const EventMaster& event, DateTime now);

    FIELDS(_liveButton, _cardCheckButton, _showdown, _coinRankingButton, _rankText, _foldButton,
           _holdOrChangeSkipToggle, _countingNotice)

  private:
    void DisableActions();
    void BindCards();
    void BindSkipToggle();
    void BindCoinRanking(EventCommonButtonsView& bar);
    void ShowRank(const EventDataBase& data);

    Ptr<LiveButton> _liveButton;
    Ptr<Button> _cardCheckButton;
    Ptr<PokerShowdown> _showdown;
    Ptr<Button> _coinRankingButton; ///< is moved into the bar of the event top
    Ptr<Label> _rankText;
    Ptr<Button> _foldButton;
    Ptr<Toggle> _holdOrChangeSkipToggle;
    Ptr<GameObject> _countingNotice;

    EventMaster::Row _master;
    std::shared_ptr<EventPokerData> _pokerData;
    std::function<void(EventInfo)> _onUpdateEventInfo;
};

} // namespace Zav
