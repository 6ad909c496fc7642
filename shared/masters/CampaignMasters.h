#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

ENUM(CampaignCategory, Mileage = 1)
ENUM(CampaignNoticeCategory, ShopStatusHeader = 1)
ENUM(CampaignButtonDisplayLocation, Home = 1, Club, Story = 4)

struct CampaignMaster : MasterBase<CampaignCategory, CampaignMaster> {
    CampaignCategory Category{};
    float Rate = 1;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Category, Rate, StartDate, EndDate)
};
/// Applies the multiplier of the campaign running at that time.
int GetValue(CampaignCategory category, DateTime now, int value);

struct CampaignNoticeMaster : MasterBase<int, CampaignNoticeMaster> {
    int Id = 0;
    CampaignNoticeCategory Category{};
    std::string Description;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, Category, Description, StartDate, EndDate)
};

struct CampaignButtonMaster : MasterBase<int, CampaignButtonMaster> {
    int Id = 0;
    std::string Command;
    std::string Text; ///< with a placeholder for the time that is left
    std::string ImageFileName;
    int DisplayLocation = 0; ///< flags of `CampaignButtonDisplayLocation`
    int DayOfWeekFlags = 0;  ///< from Monday on; 0 for every day
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, Command, Text, ImageFileName, DisplayLocation, DayOfWeekFlags, StartDate, EndDate)
};

/// A campaign in which players invite inactive friends back.
struct UserInviteCampaignMaster : MasterBase<int, UserInviteCampaignMaster> {
    int Id = 0;
    std::string CampaignName;
    int DaysOffline = 0;
    DateTime StartDate;
    DateTime EndDate;
    DateTime CpMissonStartDate;
    DateTime CpMissionEndDate;
    int InvitePlayerLimit = 0;

    // The column order is fixed by the table files.
    FIELDS(Id, CampaignName, DaysOffline, StartDate, EndDate, CpMissonStartDate, CpMissionEndDate, InvitePlayerLimit)
};

/// Keyed by rank.
struct MileageMaster : MasterBase<MileageRank, MileageMaster> {
    MileageRank Rank = MileageRank::Normal;
    int NeedMilePoint = 0;

    using MasterBase::Get;
    /// The rank that so many points reach.
    static Row Get(int point);

    FIELDS(Rank, NeedMilePoint)
};

} // namespace Shared
