#pragma once
#include "shared/masters/EventMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

// A rave: clubs that open in shifts, in which players perform for an audience and follow trends.

struct EventRaveClubMaster : MasterBase<int, EventRaveClubMaster> {
    int Id = 0;
    std::string Name;
    int PartyCount = 0; ///< how many decks and songs a party has
    RAVEClubTierType TierType = RAVEClubTierType::Rookie;
    int RewardRate = 0; ///< in percent

    /// 1 where the rate is out of bounds.
    float ToRewardRate() const;

    FIELDS(Id, Name, PartyCount, TierType, RewardRate)
};

struct EventRaveClubTierMaster : MasterBase<int, EventRaveClubTierMaster> {
    int Id = 0;
    int ClubId = 0; ///< 0 for all clubs
    RAVEClubTierType Type = RAVEClubTierType::Rookie;
    int AudienceCount = 0;
    int TopUserBorder = 0; ///< the last place of the ranking that reaches it, or 0

    /// The tier that a player has reached, or null. The rank is 0 outside of the ranking.
    static Row GetCurrentClubTier(int clubId, int audienceCount, int tierRank);

    FIELDS(Id, ClubId, Type, AudienceCount, TopUserBorder)
};

struct EventRaveShiftMaster : MasterBase<int, EventRaveShiftMaster> {
    int Id = 0;
    int EventId = 0;
    std::string Name;
    int ClubId = 0; ///< 0 for all clubs
    DateTime StartDate;
    DateTime EndDate;

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }

    FIELDS(Id, EventId, Name, ClubId, StartDate, EndDate)
};

/// Keyed by season and event.
struct EventRaveSeasonMaster : MasterBase<std::tuple<int, int>, EventRaveSeasonMaster> {
    int SeasonId = 0;
    int EventId = 0;

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }
    std::string GetRankingLogoImagePath() const {
        return Format("ondemand/event/rave_season/ranking_logo_{0}.png", SeasonId);
    }

    FIELDS(SeasonId, EventId)
};

struct EventRaveNPCMaster : MasterBase<int, EventRaveNPCMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

struct EventRaveMusicTrendGroupMaster : MasterBase<int, EventRaveMusicTrendGroupMaster> {
    int Id = 0;
    std::string Name;
    int EffectValue = 0; ///< points for each hit

    FIELDS(Id, Name, EffectValue)
};

ENUM(RaveMemberTrendGroupCategory, Unit = 1, Character, Attribute, Parameter, Rarity, Skill, PassiveSkill, StackCount)

struct EventRaveMemberTrendGroupMaster : MasterBase<RaveMemberTrendGroupCategory, EventRaveMemberTrendGroupMaster> {
    RaveMemberTrendGroupCategory Category{};
    std::string Name;

    FIELDS(Category, Name)
};

struct EventRaveMemberTrendMaster : MasterBase<int, EventRaveMemberTrendMaster> {
    int Id = 0;
    RaveMemberTrendGroupCategory Category{};
    std::string Description;
    int EffectValue = 0; ///< points for each hit

    std::string GetTrendIconPath() const { return Format("ondemand/event/rave_trend_icon/Rave_TrendIcon_{0}.png", Id); }

    FIELDS(Id, Category, Description, EffectValue)
};

struct EventRaveRecordingBonusMaster : MasterBase<int, EventRaveRecordingBonusMaster> {
    int Id = 0;
    int EffectValue = 0; ///< in hundredths of a percent

    FIELDS(Id, EffectValue)
};

/// A card that increases the scores of recordings.
struct EventRaveRecordingBonusCardMaster : MasterBase<int, EventRaveRecordingBonusCardMaster> {
    int Id = 0;
    int CardId = 0;
    int BonusId = 0;

    /// Null if there is none.
    EventRaveRecordingBonusMaster::Row BonusMaster() const {
        return EventRaveRecordingBonusMaster::GetOrDefault(BonusId);
    }
    std::string GetScoreBonusText() const;

    /// The cards' total effect: a percentage for display, or the score factor.
    static float GetTotalEffectValue(std::span<const int> cardIds, bool isDisplayValue);
    static int GetRecordingBonusTotalEffectValue(int liveScore, std::span<const int> cardIds);

    FIELDS(Id, CardId, BonusId)
};

} // namespace Shared
