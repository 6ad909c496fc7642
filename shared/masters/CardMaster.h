#pragma once
#include "shared/masters/CardAffectionRewardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/IChapterSelectableEpisodeMaster.h"
#include "shared/masters/PassiveSkillMaster.h"
#include "shared/masters/RarityMaster.h"
#include "shared/masters/SkillExpMaster.h"
#include "shared/masters/StockMaster.h"

namespace Shared {

struct AttributeMaster;
struct CardStackItemMaster;
struct LimitBreakItemMaster;
struct SkillMaster;
struct UserResponse;

struct CardMaster : MasterBase<int, CardMaster>, IChapterSelectableEpisodeMaster {
    int Id = 0;
    std::string CardName;
    int CharacterId = 0;
    int RarityId = 0;
    int AttributeId = 0;
    std::array<int, 3> MaxParameters{}; ///< heart, technique and physical at the highest level
    std::string SkillName;
    int SkillId = 0;
    int PassiveSkillId = 0;
    int ClothCardId = 0; ///< the card whose costume it wears, or 0 for its own
    std::string GachaMessage;
    int DebutOrder = 0;
    bool IsPermanent = false;
    bool CanUseCommonCardStackStock = false;
    /// The head's offset above the illustration's centre, in half heights: normal and upgraded.
    std::vector<float> IllustHeadDistances;
    std::vector<float> IllustCenterDistances; ///< the offset to the right, in half widths
    DateTime StartDate;
    DateTime EndDate;
    int EpisodeBackgroundId = 0; ///< behind the card's story

    CharacterMaster::Row Character() const { return CharacterMaster::Get(CharacterId); }
    RarityMaster::Row Rarity() const { return RarityMaster::Get(RarityId); }
    RowOf<AttributeMaster> Attribute() const;
    /// The skill of a new copy.
    RowOf<SkillMaster> SkillParameter() const;
    /// The skill of the player's copy; null if there is none.
    RowOf<SkillMaster> GetSkillParameter(const UserResponse& player) const;
    /// Null for a card without one.
    PassiveSkillMaster::Row PassiveSkill() const { return PassiveSkillMaster::GetOrDefault(PassiveSkillId); }
    Shared::PassiveSkillType PassiveSkillType() const;
    /// The row of the highest skill level.
    SkillExpMaster::Row MaxSkillExpMaster() const;
    int MaxLimitBreakCount() const { return int(Rarity()->LimitBreakBonuses.size()); }
    int MaxStackCount() const { return int(Rarity()->CardStackBonuses.size()); }
    std::string GetCardAndCharacterName() const;
    std::string GetCardStackItemName() const;
    std::string CardParameterOverwriterName() const;
    bool HasGachaAnimation() const { return Rarity()->StarCount > 3 && !GachaMessage.empty(); }

    /// The parameters at the highest level after so many limit breaks, raised by a rate in percent.
    std::array<int, 3> GetBaseMaxParameter(int limitBreak, double upRate = 0) const;
    std::array<int, 3> GetBaseMaxParameterWithoutOverwrite(int limitBreak) const {
        return GetBaseMaxParameter(limitBreak);
    }
    /// The largest of three parameters, the first of equal ones.
    static int GetMaxParameterIndex(const std::array<int, 3>& maxParameters);
    int GetMaxParameterIndex() const { return GetMaxParameterIndex(MaxParameters); }

    /// The card whose costume is shown, given the costumes that the player chose for characters.
    int GetClothCardId(const OrderedMap<int, int>& characterClothes = {}) const;
    /// The stock that can replace a spare copy; null if this rarity has none.
    StockMaster::Row GetCommonCardStackStock() const;

    std::vector<RowOf<LimitBreakItemMaster>> GetLimitBreakItemMasters(int limitBreakCount) const;
    std::vector<RowOf<CardStackItemMaster>> GetStackItemMasters(int stackCount) const;

    /// A currently valid card of the character, from the current unit if possible.
    static Row GetLatestUnitDefaultCard(const CharacterMaster& character, DateTime now);
    /// A character's currently valid cards that have a story; exact id matches come first.
    static std::vector<Row> GetEpisodes(std::span<const int> characterIdHistory, DateTime now);

    std::pair<EpisodeCategory, int> EpisodeKey() const override { return {EpisodeCategory::Card, Id}; }
    int GetBackgroundId() const override { return EpisodeBackgroundId; }
    int GetChapterNumber() const override { return 1; }

    /// The rewards for the card's bond, in ascending order.
    std::vector<CardAffectionRewardMaster::Row> GetAffectionRewardMasters() const;
    /// The first reward with a story, or null.
    CardAffectionRewardMaster::Row GetEpisodeRewardMaster() const;

    FIELDS(Id, CardName, CharacterId, RarityId, AttributeId, MaxParameters, SkillName, SkillId, PassiveSkillId,
           ClothCardId, GachaMessage, DebutOrder, IsPermanent, CanUseCommonCardStackStock, IllustHeadDistances,
           IllustCenterDistances, StartDate, EndDate, EpisodeBackgroundId)
};

} // namespace Shared
