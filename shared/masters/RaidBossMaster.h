#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/ISpecificBonusMaster.h"

namespace Shared {

struct Club;

struct RaidBossMaster : MasterBase<int, RaidBossMaster>, ISpecificBonusMaster {
    int Id = 0; ///< also that of its aggregation
    int EventId = 0;
    std::string Name;
    int64_t Hp = 0;
    int RoomId = 0;
    std::vector<int> DailyRewardMultipliers;
    int OverrideImageNumber = 0;
    std::vector<int> RandomTextureIds; ///< other pictures of it, each named like the card that it shows
    int ClubDeckId = 0;                ///< the club in its lives, or 0 for the player's
    int ClubFormationId = 0;
    DateTime StartDate;
    DateTime EndDate;

    EventAggregationBaseMaster::Row Aggregation() const { return EventAggregationBaseMaster::Get(Id); }
    bool IsSpecial() const;
    /// Whether players fill it up instead of beating it down.
    bool IsIncreaseHpMode() const;

    /// The fraction of its HP; 0 for a boss without HP.
    float GetHpRate(int64_t hp) const { return Hp > 0 ? float(double(hp) / double(Hp)) : 0; }
    /// In whole percents, but never 0 while something is left.
    std::string GetHpPercentageString(int64_t currentHp) const;
    /// Null if the player's own club is used.
    std::shared_ptr<Club> GetClub() const;

    int ImageNumber() const { return OverrideImageNumber > 0 ? OverrideImageNumber : Id; }
    /// The id of an image that shows none of these cards, or the boss's own if there is none.
    int GetRandomTextureId(std::span<const int> deckCardIds) const;
    std::string GetTexturePath(int textureId, ScoreRank scoreRank) const;
    std::string GetTexturePath(ScoreRank scoreRank) const { return GetTexturePath(ImageNumber(), scoreRank); }
    std::string GetNameTexturePath() const;
    std::string GetResultTexturePath() const;
    std::string GetRoomBannerTexturePath() const;

    int GetStackBonusEventId() const override { return EventId; }

    FIELDS(Id, EventId, Name, Hp, RoomId, SpecificBonusCharacterIds, BonusCardIds, CharacterMatchParameterBonusId,
           CardMatchParameterBonusIds, DailyRewardMultipliers, OverrideImageNumber, RandomTextureIds, ClubDeckId,
           ClubFormationId, StartDate, EndDate)
};

} // namespace Shared
