#pragma once
#include "client/app/screens/BGMAttribute.h"
#include "client/live/multi/MultiMatchingUserView.h"
#include "client/live/multi/MultiModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

class MultiTicker;

/// The waiting room of a public room: places fill, stamps fly, and when the room is complete all go on to the songs.
class MultiMatchingPresenter : public MultiModuleBase {
  public:
    MODULES(MultiModuleBase, _backButtonModule)

    using MultiModuleBase::InitializeAsync;
    /// `roomId` may contain the matching options.
    Task<> InitializeAsync(int roomId, EventMaster::Row eventMaster);
    Task<> OpenAsync() override;
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_waiting"); }

    MORE_FIELDS(MultiModuleBase, _userViews, _readyTicker)

  protected:
    /// Asks for the player's fan activity, which the places show. They do without it after a failure.
    Task<> LoadFanStatusAsync();
    /// Begins to show the room, once it is joined.
    void InvokeInitialize();
    Task<> InvokeMusicSelectAsync(DateTime finishTime, OrderedMap<int64_t, Stamina> voltages);

    Ptr<BackButtonModule> _backButtonModule;
    std::vector<Ptr<MultiMatchingUserView>> _userViews; ///< by seat

  private:
    void ShowUsers();
    Task<> LeaveAsync();

    Ptr<MultiTicker> _readyTicker;
    std::optional<VadozaderSelfGlobalStatusResponse> _oshiaktsuStatus;
    bool _isMatched = false, _isLeaving = false;
};

} // namespace Zav
