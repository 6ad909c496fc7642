#pragma once
#include "client/api/hubs/HubClient.h"
#include "client/app/ApplicationManager.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/controls/Button.h"
#include "shared/live/DJSimulatorHub.h"
#include "shared/live/Rooms.h"

namespace Zav {

class DJSimulatorHubReceiver;

/// Base of the two screens of a DJ room, which keeps the connection to it. Each screen overrides the events that it
/// needs; those arrive from the join on.
class DJSimulatorMultiPresenterBase : public FadeModuleBase,
                                      public RunsInBackground,
                                      public ZavPopupContentBase::ProhibitMoveSceneFromPopup {
  public:
    void OnDestroy() override;

    MORE_FIELDS(FadeModuleBase, _recreate, _leaveButton)

  protected:
    using Hub = HubClient<IDJSimulatorHub>;

    /// Enters the room, and returns the player's seat. Call it once; a failure ends the load of the screen.
    Task<int> JoinAsync(MatchingResponse res);
    const std::shared_ptr<Hub>& Client() const { return _client; }

    virtual void OnJoin(const DJSimulatorUser&) {}
    virtual void OnLeave(int64_t /*userId*/) {}
    virtual void OnReceiveStamp(int64_t /*userId*/, int /*stampId*/) {}
    virtual void OnReceiveLightStickData(int64_t /*userId*/, int /*colorIndex*/, int /*animationIndex*/) {}
    virtual void OnReceiveStampChargeData(int /*stampId*/, int /*maxCount*/) {}
    virtual void OnReceiveStartSpecialAnimation(int /*cardId*/) {}
    virtual void OnReceiveFinishSpecialAnimation() {}
    virtual void OnReceiveClubPreset(int /*unitId*/, int /*clubIndex*/) {}
    /// The host has closed the room.
    virtual void OnRoomDestroy();

  private:
    void Listen();
    Task<> WatchAsync(std::shared_ptr<Hub> client);
    /// Tells the player why the room is over, and leaves it. Only the first reason counts.
    Task<> EndAsync(DefinedGameTextType reason, std::function<Task<>()> leave);
    Task<> LeaveAsync();

    bool _recreate = false;
    Ptr<Button> _leaveButton;

    std::shared_ptr<DJSimulatorHubReceiver> _receiver;
    std::shared_ptr<Hub> _client;
    bool _hasEnded = false;
};

} // namespace Zav
