#pragma once
#include "client/scenes/djsimulator/room/DJSimulatorMultiPresenterBase.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class DJSimulatorAudienceManager;
class DJSimulatorHostStampListView;
class FeverFullChargeAnimation;
class FeverGauge;
class TowerCutinManager;

/// The DJ's view of a DJ room: the guests with their light sticks, the stamps that they send, and a gauge that fills
/// while they send the one that the room asks for.
class DJSimulatorHostPresenter : public DJSimulatorMultiPresenterBase {
  public:
    using DJSimulatorMultiPresenterBase::InitializeAsync;
    Task<> InitializeAsync(MatchingResponse res);

    MORE_FIELDS(DJSimulatorMultiPresenterBase, _audienceManager, _stampView, _feverGauge, _fullCharge, _towerCutin)

  protected:
    void OnJoin(const DJSimulatorUser& user) override;
    void OnLeave(int64_t userId) override;
    void OnReceiveStamp(int64_t userId, int stampId) override;
    void OnReceiveLightStickData(int64_t userId, int colorIndex, int animationIndex) override;
    void OnReceiveStampChargeData(int stampId, int maxCount) override;
    void OnReceiveStartSpecialAnimation(int cardId) override;
    void OnReceiveFinishSpecialAnimation() override;
    void OnReceiveClubPreset(int unitId, int clubIndex) override;

  private:
    void CountStamp();
    Task<> PlayCutinAsync(int cardId, CancellationToken cancelToken);

    Ptr<DJSimulatorAudienceManager> _audienceManager;
    Ptr<DJSimulatorHostStampListView> _stampView;
    Ptr<FeverGauge> _feverGauge;
    Ptr<FeverFullChargeAnimation> _fullCharge;
    Ptr<TowerCutinManager> _towerCutin;

    std::map<int64_t, DJSimulatorUser> _users; ///< also those who have left

    struct Charge {
        int stampId = 0; ///< 0 while the room asks for none
        int count = 0, maxCount = 0;

        bool IsFull() const { return count >= maxCount; }
    } _charge;
    Zarodor::AutoCancellationTokenSource _loadCutinCanceller{*this};
};

} // namespace Zav
