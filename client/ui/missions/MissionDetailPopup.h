#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {

class RewardIcon;
class UsingNumberGauge;

/// What the texts of missions need to know. The server's records about missions convert to it.
struct IMissionData {
    int ChallengeMusicId = 0;

    IMissionData() = default;
    template <class T>
    requires requires(const T& record) { record.ChallengeMusicId; }
    IMissionData(const T& record) : ChallengeMusicId(record.ChallengeMusicId) {}
};

struct IMissionDetailExtensions {
    /// Names the song of a mission that the server has drawn one for.
    static std::string GetMissionDescription(const IMissionDetail& detail, const IMissionData& data);
    /// Where the mission is done, as a link; empty when nothing leads there.
    static std::string GetMissionLink(const IMissionDetail& detail, const IMissionData& data);
};

/// A mission, an achievement or a character mission, with the way to where it is done.
class MissionDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when it is closed. `onMoveScene` is called when the player leaves for another screen. The missions of
    /// other players lead nowhere.
    Task<> ShowAsync(RowOf<IMissionDetail> detail, int currentValue, IMissionData data,
                     std::function<void()> onMoveScene, bool isMyMission);

    MORE_FIELDS(ZavPopupContentBase, _description, _gauge, _openPeriod, _rewardIcon, _rewardName)

  private:
    void ShowReward(const IMissionDetail& detail);
    Task<> AddJumpButtonAsync(CommandMaster::Row master, std::string link, std::function<void()> onMoveScene);

    Ptr<Label> _description, _openPeriod, _rewardName;
    Ptr<UsingNumberGauge> _gauge;
    Ptr<RewardIcon> _rewardIcon;
};

/// Names the missions after which a login bonus can be received again.
class AgainLoginBonusMissionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when it is closed.
    Task<> ShowAsync(MissionGroupMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _description, _openPeriod)

  private:
    Ptr<Label> _description, _openPeriod;
};

} // namespace Zav
