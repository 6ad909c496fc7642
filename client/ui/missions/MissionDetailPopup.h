#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/MissionMasters.h"

namespace Zav {

class RewardIcon;
class UsingNumberGauge;

/// The data required for the texts of missions. The server's mission records convert to it.
struct IMissionData {
    int ChallengeMusicId = 0;

    IMissionData() = default;
    template <class T>
    requires requires(const T& record) { record.ChallengeMusicId; }
    IMissionData(const T& record) : ChallengeMusicId(record.ChallengeMusicId) {}
};

struct IMissionDetailExtensions {
    /// If the server has selected a song for the mission, the description includes its name.
    static std::string GetMissionDescription(const IMissionDetail& detail, const IMissionData& data);
    /// A link to the screen where the mission is done; empty if there is none.
    static std::string GetMissionLink(const IMissionDetail& detail, const IMissionData& data);
};

/// Shows a mission, an achievement or a character mission, with a button that opens the screen for it.
class MissionDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. `onMoveScene` is called when the player opens another screen. For missions
    /// of other players there is no such button.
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

/// Lists the missions that must be completed to receive a login bonus again.
class AgainLoginBonusMissionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed.
    Task<> ShowAsync(MissionGroupMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _description, _openPeriod)

  private:
    Ptr<Label> _description, _openPeriod;
};

} // namespace Zav
