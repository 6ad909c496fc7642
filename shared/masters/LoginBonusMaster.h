#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/outgame/Enums.h"

namespace Shared {

struct LoginBonusItemMaster;
struct RewardMaster;

/// Rewards for coming back day after day.
struct LoginBonusMaster : MasterBase<int, LoginBonusMaster> {
    int Id = 0;
    LoginBonusType Type = LoginBonusType::Common;
    DateTime StartDate;
    DateTime EndDate;
    int PositionId = 0; ///< the template for the positions of its rewards
    std::string BackgroundImage;
    std::string ForegroundImage;
    std::vector<int> DatePositions; ///< pairs of x and y
    std::vector<int> StepUpShiftDays;
    bool IsDataInImage = false;
    std::string DateColorCode;
    int AgainLoginBonusId = 0;
    int TargetMissionGroupId = 0;
    std::vector<int> AgainButtonPosition; ///< x and y

    bool IsCampaign() const { return Type == LoginBonusType::Campaign || int(Type) > 100; }
    /// Its rewards by day. Those of an event replace its own.
    std::vector<RowOf<LoginBonusItemMaster>> GetItems(int eventId = 0) const;
    // The step that a day has reached: the day on which it began (0 for none), and its index (-1 for none).
    int GetStepUpDate(int day) const;
    int GetIndexOfStepUpDay(int day) const;

    FIELDS(Id, Type, StartDate, EndDate, PositionId, BackgroundImage, ForegroundImage, DatePositions, StepUpShiftDays,
           IsDataInImage, DateColorCode, AgainLoginBonusId, TargetMissionGroupId, AgainButtonPosition)
};

/// Keyed by login bonus and day.
struct LoginBonusItemMaster : MasterBase<std::tuple<int, int>, LoginBonusItemMaster> {
    int LoginBonusId = 0;
    int Sequence = 0;
    std::vector<int> RewardIds;
    std::vector<int> Positions; ///< x and y, if they are not those of the template
    bool IsHot = false;

    LoginBonusMaster::Row LoginBonus() const { return LoginBonusMaster::Get(LoginBonusId); }
    std::vector<RowOf<RewardMaster>> Rewards() const;
    std::vector<int> GetPositions() const;

    FIELDS(LoginBonusId, Sequence, RewardIds, Positions, IsHot)
};

/// Keyed by login bonus, event and day.
struct EventLoginBonusItemMaster : MasterBase<std::tuple<int, int, int>, EventLoginBonusItemMaster> {
    int LoginBonusId = 0;
    int EventId = 0;
    int Sequence = 0;
    std::vector<int> RewardIds;

    FIELDS(LoginBonusId, EventId, Sequence, RewardIds)
};

/// Keyed by template and day.
struct LoginBonusPositionTemplateMaster : MasterBase<std::tuple<int, int>, LoginBonusPositionTemplateMaster> {
    int PositionId = 0;
    int Sequence = 0;
    std::vector<int> Positions;

    FIELDS(PositionId, Sequence, Positions)
};

} // namespace Shared
